#pragma once

#include "kit/dsp/Cookbook.h"
#include "kit/dsp/StereoFrame.h"

namespace Vantor
{

/** A bell for a stereo pair that can be set anew at any time.

    It remembers what the coil and the capacitor of its circuit would hold. Other sections remember past samples, which make
    no sense to a bell at another place: it would thump, up to 10 dB above the signal.
*/
class BellSection
{
public:
    /** Takes what designBilinearSection makes at a scale of 1. */
    void setCoefficients (const BiquadCoefficients&) noexcept;
    const BiquadCoefficients& getCoefficients() const noexcept { return coefficients; }

    StereoFrame operator() (StereoFrame x) noexcept
    {
        const auto newBand = bandFromInput * (x - low) + bandFromBand * band;
        const auto y = x + boost * (newBand + band);

        low = lowFromInput * x + lowFromLow * low + bandFromInput * band;
        band = newBand;
        return y;
    }

    void reset() noexcept { band = low = StereoFrame {}; }

private:
    BiquadCoefficients coefficients;

    StereoFrame band {}, low {}; // what a band-pass and a low-pass would let through
    StereoFrame bandFromInput {}, bandFromBand {}, lowFromInput {}, lowFromLow {};
    StereoFrame boost {};
};

}
