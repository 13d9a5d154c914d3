#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Hosting
{

/** Restores a state as the plug-in itself writes it, without the wrapping that the framework adds for each format. */
void restoreOwnState (juce::AudioPluginInstance&, const juce::MemoryBlock& bytes);

}
