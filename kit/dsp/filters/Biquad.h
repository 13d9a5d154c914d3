#pragma once

#include "kit/dsp/filters/BiquadMemory.h"
#include "kit/dsp/filters/BiquadType.h"

#include <complex>

namespace Vantor
{

/** A second-order filter that computes its own coefficients: one section, one channel, direct form I.

    It neither locks nor allocates. Threads must not share a Biquad, and a new sample rate needs a new one.
*/
class Biquad
{
public:
    Biquad (BiquadType, double sampleRate, float frequency, float gain, float q, bool active);

    /** Recomputes the coefficients if anything differs or force is set, and returns whether it did. Only a change of
        type clears the filter state.
    */
    bool setParameters (bool active, float frequency, float gain, float q, BiquadType, bool force = false) noexcept;

    /** For peak, notch and band-pass: q counts as the bandwidth in octaves. */
    void setBandwidthMode (bool shouldUseBandwidth) noexcept;

    void recompute() noexcept;
    void reset() noexcept;

    /** Filters a block, in place or not; an inactive section leaves the destination unchanged. If the filter state has
        become infinite or NaN, it is cleared and the result is false: the block is unusable.
    */
    bool process (const float* source, float* destination, int numSamples) noexcept;

    /** Returns the response at a frequency in Hz, with its phase negated, or 1 while the filter is inactive. */
    std::complex<double> getResponse (double frequency) const noexcept;

private:
    BiquadType type;
    double sampleRate;
    float frequency, gain, q;
    bool active, bandwidthMode = false;

    BiquadCoefficients coefficients;
    BiquadMemory<float> memory;
};

}
