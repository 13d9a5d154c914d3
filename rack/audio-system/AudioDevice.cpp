#include "rack/audio-system/AudioDevice.h"

#include "rack/audio-system/AudioChannelGroup.h"

namespace Vantor::Rack
{

std::vector<AudioChannel*> AudioDevice::getChannelsOfFirstGroup()
{
    const auto groups = getChannelGroups();
    return groups.empty() ? std::vector<AudioChannel*>() : groups.front()->getChannels();
}

}
