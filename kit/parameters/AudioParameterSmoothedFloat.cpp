/*
 * Passes values from any thread to a ramp that belongs to the audio thread. Writers touch only the
 * atomic target; getNextValue and isSmoothing hand it to the smoother before they ask it anything.
 */
#include "kit/parameters/AudioParameterSmoothedFloat.h"

#include <cmath>

namespace Vantor
{

AudioParameterSmoothedFloat::AudioParameterSmoothedFloat (const juce::ParameterID& id, const juce::String& parameterName,
                                                          juce::NormalisableRange<float> valueRange, float defaultValue,
                                                          const juce::AudioParameterFloatAttributes& attributes)
    : AudioParameterFloat (id, parameterName, std::move (valueRange), defaultValue, attributes),
      target (defaultValue),
      smoother (defaultValue)
{
}

void AudioParameterSmoothedFloat::setTargetValue (float newValue) noexcept
{
    // NaN and infinity are dropped and the last target stays, as the ramp would otherwise carry
    // them into the sound.
    if (std::isfinite (newValue))
        target = newValue;
}

void AudioParameterSmoothedFloat::prepare (double sampleRate, double rampLengthSeconds) noexcept
{
    // The smoother may not have seen the latest target yet, and reset would settle on its old one.
    finishRamp();
    smoother.reset (sampleRate, rampLengthSeconds);
}

float AudioParameterSmoothedFloat::getNextValue() noexcept
{
    // Setting an unchanged target does not restart the ramp.
    smoother.setTargetValue (target);
    return smoother.getNextValue();
}

bool AudioParameterSmoothedFloat::isSmoothing() noexcept
{
    smoother.setTargetValue (target);
    return smoother.isSmoothing();
}

}
