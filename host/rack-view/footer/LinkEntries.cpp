#include "host/rack-view/footer/LinkEntries.h"

#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

std::vector<ChannelReference> getLinkEntries (const juce::ValueTree& device)
{
    std::vector<ChannelReference> entries { {} };

    for (const auto isStereo : { false, true })
        for (const auto& input : device.getChildWithName (Id::hwin))
            if (const int index = input[Id::index]; input.getChildWithName (Id::FX).isValid() && (! isStereo || index % 2 == 0))
                entries.push_back ({ .index = index, .isStereo = isStereo });

    return entries;
}

juce::String linkEntryName (ChannelReference entry)
{
    constexpr int numAnalogInputs = 2;

    if (! entry.isChannel())
        return "None";

    if (entry.index < numAnalogInputs)
        return "Analog IN " + (entry.isStereo ? "1-2" : juce::String (entry.index + 1));

    const auto number = entry.index - numAnalogInputs + 1;
    return "Optical IN " + juce::String (number) + (entry.isStereo ? "-" + juce::String (number + 1) : "");
}

}
