#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>

namespace Vantor::Mirel
{

/** A gain that is the same for a whole block and takes one step towards its target at each. */
class BlockGain
{
public:
    /** Any thread. */
    void setTarget (float newGain) noexcept { target = newGain; }

    /** While no audio runs: the gain has reached its target. */
    void prepare (double sampleRate);

    /** Audio thread. */
    void apply (juce::AudioBuffer<float>&) noexcept;

private:
    std::atomic<float> target { 1.0f };
    juce::SmoothedValue<float> gain { 1.0f };
};

}
