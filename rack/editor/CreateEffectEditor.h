#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Rack
{

class FXProcessor;

/** Creates the FXEditor for an effect, or returns null if effects of this kind have none. Message thread. */
std::unique_ptr<juce::AudioProcessorEditor> createEffectEditor (FXProcessor&);

}
