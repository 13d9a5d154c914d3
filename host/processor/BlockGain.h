#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>

namespace Vantor::Mirel
{

/** A smoothed gain that is constant within a block and moves one step towards its target per block. */
class BlockGain
{
public:
    /** Any thread. */
    void setTarget (float newGain) noexcept { target = newGain; }

    /** Jumps to the target. Call it while no audio runs. */
    void prepare (double sampleRate);

    /** Audio thread. */
    void apply (juce::AudioBuffer<float>&) noexcept;

private:
    std::atomic<float> target { 1.0f };
    juce::SmoothedValue<float> gain { 1.0f };
};

}
