/*
 * Computes the coefficients of a low-pass and a bell, where a1 and a2 are weights that the filter
 * adds to its output, not subtracts.
 */
#include "kit/tube/TubeBiquad.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{
constexpr double pi = 3.14159265358979323846;
}

BiquadCoefficients designToneSection (float normalisedFrequency, float damping) noexcept
{
    // Above half the rate the section would grow without limit, and closely below it rounding would make it ring.
    constexpr auto highestFrequency = 0.94f;
    const auto frequency = static_cast<double> (std::min (normalisedFrequency, highestFrequency));
    const auto k = 2.0f * std::sin (static_cast<float> (frequency * pi * 0.5));
    const auto damped = (2.0f - k) * k * damping;

    // The b terms add up to k * k, as does 1 - a1 - a2, so the gain at 0 Hz is 1 for any damping.
    return { k * k * 0.25f, k * k * 0.5f, k * k * 0.25f, 2.0f - k * k - damped, damped - 1.0f };
}

BiquadCoefficients designBilinearSection (float relativeFrequency, float bandwidth, float gain, float scale) noexcept
{
    const auto e = std::tan (static_cast<float> (pi * static_cast<double> (relativeFrequency)));
    const auto f = e * e;
    // A width of 0 would make a2 equal -1, and the section would ring forever.
    const auto width = std::max (0.01f, bandwidth) * e;
    const auto n = 1.0f / (1.0f + width + f);
    const auto scaled = n * scale;

    return { (1.0f + f + width * gain) * scaled,
             2.0f * (f - 1.0f) * scaled,
             (1.0f + f - width * gain) * scaled,
             -2.0f * (f - 1.0f) * n,
             -(1.0f - width + f) * n };
}

}
