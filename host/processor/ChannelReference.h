#pragma once

#include <limits>

namespace Vantor::Mirel
{

/** An input of the interface, or a pair of them, to which an instance can be linked. The device state holds it as one
    number, the link value: 0 for none, index + 1 for a single input, -(index + 1) for the pair that starts there.
*/
struct ChannelReference
{
    int index = -1;
    bool isStereo = false;

    /** The highest index has no link value, and no input behind it. */
    bool isChannel() const noexcept { return index >= 0 && index < std::numeric_limits<int>::max(); }

    int toLinkValue() const noexcept
    {
        if (! isChannel())
            return 0;

        return isStereo ? -index - 1 : index + 1;
    }

    /** References to no channel are all equal. */
    bool operator== (const ChannelReference& other) const noexcept { return toLinkValue() == other.toLinkValue(); }
    bool operator!= (const ChannelReference& other) const noexcept { return ! operator== (other); }
};

constexpr ChannelReference decodeChannelReference (int linkValue) noexcept
{
    return { linkValue < 0 ? -(linkValue + 1) : linkValue - 1, linkValue < 0 };
}

}
