#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Hosting
{

/** Finds a parameter by its name (whatever the case) or, where no name fits, by its index. Else nullptr. */
[[nodiscard]] juce::AudioProcessorParameter* findParameter (const juce::AudioPluginInstance&, const juce::String& nameOrIndex);

/** Sets a parameter to what it shows as this text, such as "1.2 kHz". Returns false when no value does. */
[[nodiscard]] bool setParameterText (juce::AudioPluginInstance&, juce::AudioProcessorParameter&, const juce::String& text);

/** The parameter's value as the plug-in shows it, with its unit. */
juce::String shownValue (const juce::AudioProcessorParameter&);

}
