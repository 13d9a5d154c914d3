#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor
{

/** Sets a parameter in its own unit. The host only hears of it when that changes anything. */
inline void setParameter (juce::RangedAudioParameter& parameter, float value)
{
    const auto newValue = parameter.convertTo0to1 (value);

    if (newValue != parameter.getValue())
        parameter.setValueNotifyingHost (newValue);
}

/** The same for a single action of a person, such as a click, which hosts want to know begun and ended. */
inline void setParameterAsGesture (juce::RangedAudioParameter& parameter, float value)
{
    parameter.beginChangeGesture();
    setParameter (parameter, value);
    parameter.endChangeGesture();
}

}
