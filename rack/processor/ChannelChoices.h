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

/** Returns "None" and the interface's channels that can run effects. A stereo rack gets pairs of channels. Without an
    interface there is only "None". Message thread.
*/
std::vector<ChannelChoice> listChannelChoices (AudioDevice*, bool isStereo);

}
