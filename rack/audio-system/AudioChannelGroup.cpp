#include "rack/audio-system/AudioChannelGroup.h"

namespace Vantor::Rack
{

std::vector<AudioChannel*> AudioChannelGroup::getChannels()
{
    if (channels.empty())
        channels = device.getChannels (groupId);

    std::vector<AudioChannel*> list;

    for (const auto& channel : channels)
        list.push_back (channel.get());

    return list;
}

}
