#pragma once

#include "kit/dsp/BiquadMemory.h"

#include <complex>

namespace Vantor
{

/** What a Biquad does. The numbers are part of the effects' parameters. */
enum class BiquadType
{
    highPass,
    lowShelf,
    peak,
    highShelf,
    lowPass,
    notch,
    bandPass,
    off
};

/** What a section is designed from. For high-pass and low-pass the gain is the slope in dB per octave: 6 is first order,
    everything else second.
*/
FilterSettings filterSettingsFor (BiquadType, double sampleRate, float frequency, float gain, float q) noexcept;

/** A second-order filter that designs itself: one section, one channel, direct form I.

    It takes no lock and no memory. Whoever retunes on one thread and filters or draws on another keeps
    a Biquad for each. For a new sample rate, make a new one.
*/
class Biquad
{
public:
    Biquad (BiquadType, double sampleRate, float frequency, float gain, float q, bool active);

    /** Designs anew if anything differs or force is set, and tells whether it did. Only a new type clears the memories. */
    bool setParameters (bool active, float frequency, float gain, float q, BiquadType, bool force = false) noexcept;

    /** For peak, notch and band-pass: q counts as the bandwidth in octaves. */
    void setBandwidthMode (bool shouldUseBandwidth) noexcept;

    void recompute() noexcept;
    void reset() noexcept;

    /** Filters a block, in place or not; an inactive section leaves the destination as it is. Memories that
        have become infinite or NaN are cleared at the end, and false tells that this block is spoilt.
    */
    bool process (const float* source, float* destination, int numSamples) noexcept;

    /** The response at a frequency in Hz, 1 while inactive. The phase is the negated one. */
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
