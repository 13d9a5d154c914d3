#pragma once

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Rack
{

/** Applies the gain of a parameter in decibels. A change of the parameter glides linearly within 100 ms. RackProcessor
    owns both trims.
*/
class Trim
{
public:
    explicit Trim (const juce::AudioParameterFloat& parameterToFollow) : parameter (parameterToFollow) {}

    /** The gain jumps to the parameter's value. Never called during a block. */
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
