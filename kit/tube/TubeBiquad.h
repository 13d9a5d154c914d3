#pragma once

#include "kit/dsp/filters/BiquadMemory.h"

#include <array>

namespace Vantor
{

/** A bare second-order section for a stereo pair: one set of coefficients, and filter state for each channel. */
struct TubeBiquad
{
    BiquadCoefficients coefficients { 0.0f, 0.0f, 0.0f, 0.0f, 0.0f };
    std::array<BiquadMemory<double>, 2> memories; // double precision, for low corner frequencies

    /** Channel 0 has its own filter state; all other channels share the second one. */
    float processSample (float x, int channel) noexcept
    {
        return static_cast<float> (memories[channel == 0 ? 0 : 1].process (coefficients, static_cast<double> (x)));
    }

    void reset() noexcept { memories = {}; }
    bool isFinite() const noexcept { return memories[0].isFinite() && memories[1].isFinite(); }
};

/** Designs a critically damped two-pole low-pass.

    @param normalisedFrequency  2 f / fs
*/
BiquadCoefficients designToneSection (float normalisedFrequency, float damping) noexcept;

/** Designs a bell whose linear gain at its centre is given, times a scale at all frequencies.

    @param relativeFrequency  f / fs
    @param bandwidth          the reciprocal of Q, at least 0.01
*/
BiquadCoefficients designBilinearSection (float relativeFrequency, float bandwidth, float gain, float scale) noexcept;

}
