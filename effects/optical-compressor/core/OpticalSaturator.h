#pragma once

#include "kit/dsp/StereoFilterChain.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

/** The colour of the output stage: a soft curve between shelves, so that the lows bend more than the highs. */
class OpticalSaturator
{
public:
    /** The low and the high shelf before the curve, then those behind it. */
    static std::array<FilterSettings, 4> getShelves (double sampleRate) noexcept;

    void setSampleRate (double) noexcept;
    void reset() noexcept;

    /** In place. False when a sample was not finite; the block is silent then. */
    bool process (juce::AudioBuffer<float>&) noexcept;

private:
    static constexpr float highestLimit = 7.0f;

    static void clip (float* samples, int numSamples, float& limit) noexcept;

    StereoFilterChain before, after;
    std::array<float, 2> limits { highestLimit, highestLimit };
};

}
