#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

#include <memory>

namespace Vantor::Rack
{

class FXProcessor;

/** The FXEditor for this effect, or null when its kind has none. */
std::unique_ptr<juce::AudioProcessorEditor> createEffectEditor (FXProcessor&);

}
