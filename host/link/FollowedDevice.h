#pragma once

#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

/** The interface that an instance follows. */
class FollowedDevice
{
public:
    enum class Type
    {
        none,
        real, // one that instances can be linked to
        fake, // a copy of one that has gone, so that windows can go on showing it
        unsupported // has no tree
    };

    FollowedDevice() = default;

    /** Its type follows from the interface's model. */
    static FollowedDevice makeDevice (const juce::ValueTree& device);

    /** What is left of this one when the interface has gone. */
    FollowedDevice makeFake() const;

    Type getType() const noexcept { return type; }
    bool isReal() const noexcept { return type == Type::real; }
    const juce::ValueTree& getTree() const noexcept { return tree; }

    /** The effects channel of an input, invalid when there is none. */
    juce::ValueTree getFxChannelTree (int inputIndex) const;

    /** Inputs that don't tell are available. */
    bool isChannelAvailable (ChannelReference) const;

    /** In the control application, each instance serves the mixer channel of its number. */
    ChannelReference findServedChannel (int instanceNumber) const;

private:
    FollowedDevice (Type deviceType, juce::ValueTree deviceTree) : type (deviceType), tree (std::move (deviceTree)) {}

    static FollowedDevice copyAsFake (const juce::ValueTree& device);

    Type type = Type::none;
    juce::ValueTree tree;
};

}
