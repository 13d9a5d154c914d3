#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Rack
{

/** A gain that follows a parameter in decibels along a straight ramp of 100 ms. */
class Trim
{
public:
    explicit Trim (const juce::AudioParameterFloat& parameterToFollow) : parameter (parameterToFollow) {}

    /** Jumps to the parameter's value. */
    void prepare (double sampleRate) noexcept;

    /** Audio thread. */
    void apply (juce::AudioBuffer<float>&) noexcept;

private:
    void followParameter() noexcept;

    const juce::AudioParameterFloat& parameter;
    float targetDb = 0.0f;
    juce::LinearSmoothedValue<float> gain { 1.0f };
};

}
