#pragma once

#include "rack/audio-system/AudioChannel.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

/** Owns the channels of an interface that belong together. Its AudioDevice owns it. Message thread. */
class AudioChannelGroup
{
public:
    AudioChannelGroup (int idToUse, AudioDevice& owner) : groupId (idToUse), device (owner) {}

    /** Returns the channels in the order of their indexes. The first call creates them. */
    std::vector<AudioChannel*> getChannels();

    const int groupId;
    AudioDevice& device;

private:
    std::vector<std::unique_ptr<AudioChannel>> channels;
};

}
