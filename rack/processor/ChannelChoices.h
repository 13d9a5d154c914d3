#pragma once

#include "rack/audio-system/AudioDevice.h"

#include <juce_core/juce_core.h>

#include <vector>

namespace Vantor::Rack
{

/** An entry of the window's channel menu. */
struct ChannelChoice
{
    static constexpr int none = -1;

    juce::String name;
    bool isEnabled = true;
    int channelIndex = none;
};

/** "None", and then the channels of the interface, if there is one, that can run effects; for a stereo rack in pairs. */
std::vector<ChannelChoice> listChannelChoices (AudioDevice*, bool isStereo);

}
