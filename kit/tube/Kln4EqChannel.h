#pragma once

#include "kit/tube/BellSection.h"
#include "kit/tube/TubeEqChannel.h"

namespace Vantor
{

/** The tube mid-range equaliser: a low boost, a mid cut and a high boost in series, each a bell. The first two load each
    other in the circuit, so one table gives both.
*/
class Kln4EqChannel final : public TubeEqChannel
{
public:
    enum Control : unsigned
    {
        lowBoost,
        lowFrequency,
        midCut,
        midFrequency,
        highBoost,
        highFrequency
    };

    Kln4EqChannel() noexcept;

    void updateCoefficients() noexcept override;

    /** Returns the low, mid and high section. */
    const std::array<BellSection, 3>& getSections() const noexcept { return sections; }

private:
    void runFilters (float* left, float* right, int numSamples) noexcept override;
    void resetFilters() noexcept override;
    std::complex<double> getFilterResponse (double angle) const noexcept override;

    std::array<BellSection, 3> sections;
};

}
