#pragma once

#include "tools/plugin-host/Sound.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Hosting
{

/** Sends a sound through the plug-in as a DAW's export does: offline, at the sound's own rate, on a thread of its own, while this thread
    delivers messages. The plug-in first runs through silence, so that its settings have arrived; its latency
    is taken off the result, which is as long as the input. Message thread only. */
Sound render (juce::AudioPluginInstance& plugin, const Sound& input);

/** Fills a block for all of the plug-in's channels: the sound from this frame on in the main input, which a
    mono sound fills whole, and silence elsewhere. Frames outside the sound are silent. Any thread. */
void fillInput (juce::AudioBuffer<float>& block, const juce::AudioPluginInstance& plugin, const Sound& input, int start) noexcept;

}
