#include "host/link/ChannelUse.h"

#include "glue/rules/racks/LinkedFXSideEffects.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel::ChannelUse
{

namespace
{

bool covers (ChannelReference channel, int inputIndex)
{
    return channel.isChannel() && (channel.index == inputIndex || (channel.isStereo && channel.index + 1 == inputIndex));
}

void addToCount (const juce::ValueTree& inputs, ChannelReference channel, int difference)
{
    for (const auto& input : inputs)
    {
        auto fxChannel = input.getChildWithName (Id::FX);

        if (covers (channel, input[Id::index]))
            fxChannel.setProperty (Id::fxLinkCount, std::max (0, static_cast<int> (fxChannel[Id::fxLinkCount]) + difference), nullptr);
    }
}

/** A process can load one library for each plug-in format. Their instances' names differ in what precedes the GUID. */
std::pair<int, juce::String> libraryOf (const juce::ValueTree& instance)
{
    return { instance[Id::pid], instance.getType().toString().upToFirstOccurrenceOf ("{", false, false) };
}

}

bool isUsedByOthers (const juce::ValueTree& inputs, ChannelReference channel, ChannelReference own)
{
    return std::any_of (inputs.begin(), inputs.end(), [&] (const auto& input) {
        const int inputIndex = input[Id::index], numLinks = input.getChildWithName (Id::FX)[Id::fxLinkCount];
        return covers (channel, inputIndex) && numLinks > (covers (own, inputIndex) ? 1 : 0);
    });
}

void acquireLinkCount (const juce::ValueTree& inputs, ChannelReference newChannel, ChannelReference oldChannel)
{
    addToCount (inputs, oldChannel, -1);
    addToCount (inputs, newChannel, 1);
}

void releaseLinkCount (const juce::ValueTree& application)
{
    LinkedFXSideEffects::countLinks (application.getRoot().getChildWithName (Id::Apps));
}

bool isEarlierLibraryLinking (const juce::ValueTree& application)
{
    for (const auto& host : application.getRoot().getChildWithName (Id::Apps))
    {
        for (const auto& other : host)
        {
            const auto isLinking = static_cast<int> (other.getProperty (Id::fxInstancesDisabledState, 1)) == 0;

            if (isLinking && other[Id::selectedDevice] == application[Id::selectedDevice] && libraryOf (other) < libraryOf (application))
                return true;
        }
    }

    return false;
}

std::vector<juce::ValueTree> findOthers (const juce::ValueTree& application, ChannelReference channel)
{
    std::vector<juce::ValueTree> others;

    for (const auto& host : application.getRoot().getChildWithName (Id::Apps))
    {
        for (const auto& other : host)
        {
            const auto link = decodeChannelReference (other[Id::linkedFxChannel]);
            const auto overlaps = covers (link, channel.index) || covers (channel, link.index);

            if (other != application && overlaps && ! other[Id::hostIsKestrel] && other[Id::selectedDevice] == application[Id::selectedDevice])
                others.push_back (other);
        }
    }

    return others;
}

}
