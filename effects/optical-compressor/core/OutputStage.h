#pragma once

#include "kit/dsp/filters/StereoFilterChain.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

/** The optical compressor's output stage. It saturates in a soft curve between shelves, so that the lows distort more than
    the highs.
*/
class OutputStage
{
public:
    /** Returns the low and high shelf before the curve, and then the two after it. */
    static std::array<FilterSettings, 4> getShelves (double sampleRate) noexcept;

    void setSampleRate (double) noexcept;
    void reset() noexcept;

    /** Processes in place. A non-finite sample silences the block and makes the result false. */
    bool process (juce::AudioBuffer<float>&) noexcept;

private:
    static constexpr float highestLimit = 7.0f;

    static void clip (float* samples, int numSamples, float& limit) noexcept;

    StereoFilterChain before, after;
    std::array<float, 2> limits { highestLimit, highestLimit };
};

}
