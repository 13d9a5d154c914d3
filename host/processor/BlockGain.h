#pragma once

#include "kit/dsp/Glide.h"

#include <atomic>

namespace Vantor::Mirel
{

/** The gain of a trim, which glides to each new value. */
class BlockGain
{
public:
    /** Any thread. */
    void setTarget (float newGain) noexcept { target = newGain; }
    float getTarget() const noexcept { return target; }

    /** The next block begins at the target. Call it while no audio runs. */
    void prepare (double sampleRate) noexcept { gain.reset (sampleRate); }

    //==============================================================================
    // Audio thread.

    /** The next block begins at the target. */
    void reset() noexcept { gain.reset(); }

    void apply (juce::AudioBuffer<float>& buffer) noexcept
    {
        gain.setTarget (target);
        gain.applyTo (buffer);
    }

private:
    std::atomic<float> target { 1.0f };
    Glide gain;
};

}
