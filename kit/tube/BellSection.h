#pragma once

#include "kit/dsp/StereoFrame.h"
#include "kit/dsp/filters/Cookbook.h"

namespace Vantor
{

/** A stereo bell filter whose coefficients can change at any time.

    It is a state-variable filter: its state is what the circuit's coil and capacitor would hold. A direct-form section
    stores past samples, which don't suit a bell at another frequency and would thump up to 10 dB above the signal.
*/
class BellSection
{
public:
    /** Takes coefficients from designBilinearSection with a scale of 1. */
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

    StereoFrame band {}, low {}; // filter state: the band-pass and low-pass outputs
    StereoFrame bandFromInput {}, bandFromBand {}, lowFromInput {}, lowFromLow {};
    StereoFrame boost {};
};

}
