#include "kit/tube/BellSection.h"

#include <cmath>

namespace Vantor
{

void BellSection::setCoefficients (const BiquadCoefficients& newCoefficients) noexcept
{
    coefficients = newCoefficients;

    const SectionCoefficients<double> c { coefficients.b0, coefficients.b1, coefficients.b2, coefficients.a1, coefficients.a2 };

    // With t = tan (pi f / fs), both designs divide by 1 + t / Q + t^2. That divisor is recovered from the coefficients.
    auto scale = 0.25 * (1.0 + c.a1 - c.a2);
    const auto t = std::sqrt ((1.0 - c.a1 - c.a2) / (1.0 + c.a1 - c.a2));
    const auto bandwidth = 1.0 - scale * (1.0 + t * t), boostedBandwidth = 0.5 * (c.b0 - c.b2);
    const auto added = (boostedBandwidth - bandwidth) / (scale * t);

    // A flat bell's bandwidth is inaudible, so it is made wide: then no ringing builds up for the next boost to reveal.
    if (std::abs (added) < 1e-5)
        scale = 1.0 / ((1.0 + t) * (1.0 + t));

    const auto both = [] (double x) { return StereoFrame { x, x }; };
    boost = both (0.5 * added);
    bandFromInput = both (2.0 * scale * t);
    bandFromBand = both (2.0 * scale - 1.0);
    lowFromInput = both (2.0 * scale * t * t);
    lowFromLow = both (1.0 - 2.0 * scale * t * t);
}

}
