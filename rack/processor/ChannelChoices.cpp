#include "rack/processor/ChannelChoices.h"

#include "rack/audio-system/AudioChannel.h"
#include "rack/audio-system/PairName.h"

namespace Vantor::Rack
{

namespace
{

bool isOfferedKind (AudioChannel& channel)
{
    const auto kind = static_cast<int> (channel.getAnalogKind());
    return kind != 3 && kind != 4 && kind != static_cast<int> (VantorChannelIsAnalogType::unknown);
}

bool isTaken (AudioChannel& channel)
{
    auto* partner = channel.getLinkedPartner();
    return channel.isLinked() || (partner != nullptr && partner->isLinked());
}

}

std::vector<ChannelChoice> listChannelChoices (AudioDevice* device, bool isStereo)
{
    std::vector<ChannelChoice> choices { { .name = "None" } };

    if (device == nullptr)
        return choices;

    const auto isLocked = readProperty (device->findProperty<bool> ({ .selector = Selector::effectsLock })).value_or (false);
    auto channels = device->getChannelsOfFirstGroup();
    std::erase_if (channels, [] (auto* channel) { return ! isOfferedKind (*channel); });

    for (size_t i = 0; i < channels.size(); i += isStereo ? 2 : 1)
    {
        auto& channel = *channels[i];

        if (! readProperty (channel.getEffectsAvailableProperty()).value_or (true))
            continue;

        juce::String name (readProperty (channel.getChannelNameProperty()).value_or (""));

        if (isStereo && i + 1 < channels.size())
            if (const auto nextName = readProperty (channels[i + 1]->getChannelNameProperty()))
                name = makePairName (name, *nextName);

        choices.push_back ({ .name = name, .isEnabled = ! isLocked && ! isTaken (channel), .channelIndex = channel.index });
    }

    return choices;
}

}
