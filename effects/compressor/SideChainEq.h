#pragma once

#include "effects/compressor/BrannicParameters.h"
#include "kit/dsp/Biquad.h"

#include <array>
#include <complex>

namespace Vantor
{

/** The side-chain's two filters as a window shows and sets them: band 0 is a high-pass, band 1 a peak or high shelf.

    Its filters only draw curves; the audio has its own. Message thread.
*/
class SideChainEq
{
public:
    static constexpr int numBands = 2;

    explicit SideChainEq (BrannicParameters&);

    /** Makes the curves follow the parameters, and tells whether one has changed. Call it when the window opens, in its
        timer, and after setting a parameter.
    */
    bool update (double sampleRate);

    std::complex<double> getBandResponse (int band, double frequency) const;

    float getBandFrequency (int band) const { return band == 0 ? parameters.highPassFrequency : parameters.filterFrequency; }
    float getBandGain (int band) const { return band == 0 ? parameters.highPassSlope : parameters.filterGain; }
    float getBandQ (int band) const { return band == 0 ? parameters.highPassQ : parameters.filterQ; }
    bool isBandOn (int band) const { return band == 0 ? parameters.highPassIsOn : parameters.filterIsOn; }

    int getSelectedBand() const { return static_cast<int> (parameters.selectedBand.get()); }
    void setSelectedBand (int band);

    /** Any thread: with solo on only the selected band filters, and a peak lets only its own range through. */
    static bool isBandActive (const BrannicParameters&, int band) noexcept;
    static BiquadType getBandType (const BrannicParameters&, int band) noexcept;

private:
    BrannicParameters& parameters;
    double currentSampleRate = 44100.0;
    std::array<Biquad, numBands> displayFilters;
};

}
