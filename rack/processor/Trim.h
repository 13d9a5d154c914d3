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

    /** Never called during a block. */
    void prepare (double sampleRate) noexcept;

    /** Audio thread: the next block begins with the parameter's value, without a glide. */
    void reset() noexcept { isNew = true; }

    /** Audio thread: glides to the parameter's present value. */
    void follow() noexcept;

    /** Audio thread. */
    void apply (juce::AudioBuffer<float>&) noexcept;

private:
    const juce::AudioParameterFloat& parameter;
    float targetDb = 0.0f;
    bool isNew = true;
    juce::LinearSmoothedValue<float> gain { 1.0f };
};

}
