#pragma once

#include "rack/audio-system/AudioChannel.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

/** Channels of an interface that belong together, and their owner. Message thread. */
class AudioChannelGroup
{
public:
    AudioChannelGroup (int idToUse, AudioDevice& owner) : groupId (idToUse), device (owner) {}

    /** In the order of their indexes. */
    std::vector<AudioChannel*> getChannels();

    const int groupId;
    AudioDevice& device;

private:
    std::vector<std::unique_ptr<AudioChannel>> channels;
};

}
