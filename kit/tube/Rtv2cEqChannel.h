#pragma once

#include "kit/tube/TubeEqChannel.h"

namespace Vantor
{

/** The tube program equaliser: low boost and low attenuation at one frequency, which work against each other, a resonant
    high boost with a bandwidth, and a high attenuation. The low boost runs beside the other three.
*/
class Rtv2cEqChannel final : public TubeEqChannel
{
public:
    enum Control : unsigned
    {
        lowBoost,
        lowFrequency,
        lowAtten,
        highBandwidth,
        highBoost,
        highBoostFrequency,
        highAtten,
        highAttenFrequency
    };

    struct Sections
    {
        TubeBiquad lowBoost, lowAtten, highBoost, highAtten;
        TubeBiquad presence; // comes after the two paths are summed
    };

    Rtv2cEqChannel() noexcept;

    void updateCoefficients() noexcept override;
    const Sections& getSections() const noexcept { return sections; }

private:
    void updateLowSections() noexcept;
    void updateHighSections() noexcept;
    void setTableSection (float position) noexcept;

    void runFilters (float* left, float* right, int numSamples) noexcept override;
    void resetFilters() noexcept override;
    std::complex<double> getFilterResponse (double angle) const noexcept override;

    Sections sections;
};

}
