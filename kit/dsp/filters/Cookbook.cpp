/*
 * Turns filter settings into section coefficients and evaluates their frequency response. Each
 * shape except pass-through is worked out in double precision and ends in normalised, which sets
 * the sign convention that getResponse relies on. The single-precision versions only convert:
 * designFilter rounds the precise result, and its getResponse widens the coefficients again.
 */
#include "kit/dsp/filters/Cookbook.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr double pi = 3.14159265358979323846;
constexpr double highestRelativeFrequency = 0.49;

// Steep shelves at high gain would put a negative number under the root. A floor much nearer to 0
// makes them oscillate; this one leaves all settings up to 6 dB as they are.
constexpr double lowestShelfTerm = 0.09;

// Needs an a0 other than 0. For example, a0 = 2 and a1 = -1 are stored as an a1 of 0.5.
PreciseCoefficients normalised (double b0, double b1, double b2, double a0, double a1, double a2) noexcept
{
    return { b0 / a0, b1 / a0, b2 / a0, -a1 / a0, -a2 / a0 };
}

PreciseCoefficients shelf (double gain, double slope, double sine, double cosine, bool isHigh) noexcept
{
    // At a slope of 1 the term is 2 for any gain. With a gain of 2 and a slope of 5 it would be
    // 2.5 * -0.8 + 2 = 0, so the floor applies.
    const auto term = std::max (lowestShelfTerm, (1.0 / gain + gain) * (1.0 / slope - 1.0) + 2.0);
    const auto width = std::sqrt (gain) * std::sqrt (term) * sine;
    const auto c = isHigh ? -cosine : cosine; // a high shelf is a low shelf mirrored at a quarter of the sample rate
    const auto sign = isHigh ? -1.0 : 1.0;

    return normalised (gain * ((gain + 1.0) - (gain - 1.0) * c + width),
                       sign * 2.0 * gain * ((gain - 1.0) - (gain + 1.0) * c),
                       gain * ((gain + 1.0) - (gain - 1.0) * c - width),
                       (gain + 1.0) + (gain - 1.0) * c + width,
                       sign * -2.0 * ((gain - 1.0) + (gain + 1.0) * c),
                       (gain + 1.0) + (gain - 1.0) * c - width);
}

}

BiquadCoefficients designFilter (const FilterSettings& settings) noexcept
{
    const auto c = designFilterPrecisely (settings);

    return { static_cast<float> (c.b0), static_cast<float> (c.b1), static_cast<float> (c.b2),
             static_cast<float> (c.a1), static_cast<float> (c.a2) };
}

PreciseCoefficients designFilterPrecisely (const FilterSettings& settings) noexcept
{
    // At 44100 Hz the limit is 21609 Hz. Above half the sample rate the sine, and with it alpha,
    // would turn negative and move the poles outside the unit circle.
    const auto frequency = std::min (static_cast<double> (settings.frequencyHz), highestRelativeFrequency * settings.sampleRate);
    const auto w0 = 2.0 * pi * frequency / settings.sampleRate;
    const auto sine = std::sin (w0);
    const auto cosine = std::cos (w0);
    // The divisor is 40 instead of 20 because peaks and shelves apply this gain twice: 12 dB gives
    // about 2, and its square is the amplitude of about 4.
    const auto gain = static_cast<double> (std::pow (10.0f, settings.gainDb / 40.0f));
    const auto q = static_cast<double> (settings.q);

    const auto alpha = sine / (2.0 * q);
    // The factor w0 / sine makes up for the bilinear transform, which squeezes bandwidths at high
    // frequencies.
    const auto bandAlpha = settings.qIsBandwidth ? sine * std::sinh (std::log (2.0) / 2.0 * q * w0 / sine) : alpha;

    switch (settings.shape)
    {
        case FilterShape::highPass:
            return normalised ((1.0 + cosine) / 2.0, -(1.0 + cosine), (1.0 + cosine) / 2.0, 1.0 + alpha, -2.0 * cosine, 1.0 - alpha);

        case FilterShape::lowPass:
            return normalised ((1.0 - cosine) / 2.0, 1.0 - cosine, (1.0 - cosine) / 2.0, 1.0 + alpha, -2.0 * cosine, 1.0 - alpha);

        case FilterShape::firstOrderHighPass:
        {
            // With w0 = 0.25 the pole is 0.8, and the input weights are 0.9 and -0.9. They cancel
            // at 0 Hz, and at half the sample rate the gain is 1.8 / 1.8 = 1.
            const auto pole = 1.0 / (1.0 + w0);
            return normalised ((1.0 + pole) / 2.0, -(1.0 + pole) / 2.0, 0.0, 1.0, -pole, 0.0);
        }

        case FilterShape::firstOrderLowPass:
        {
            // With w0 = 0.25 the input weight is 0.2 and the feedback 0.8, so the gain at 0 Hz is
            // 0.2 / (1 - 0.8) = 1.
            const auto input = w0 / (1.0 + w0);
            return normalised (input, 0.0, 0.0, 1.0, -(1.0 - input), 0.0);
        }

        case FilterShape::peak:
            // At the centre frequency only the bandAlpha terms remain, and their ratio is the
            // square of gain.
            return normalised (1.0 + bandAlpha * gain, -2.0 * cosine, 1.0 - bandAlpha * gain,
                               1.0 + bandAlpha / gain, -2.0 * cosine, 1.0 - bandAlpha / gain);

        case FilterShape::notch:
            return normalised (1.0, -2.0 * cosine, 1.0, 1.0 + bandAlpha, -2.0 * cosine, 1.0 - bandAlpha);

        case FilterShape::bandPass:
            return normalised (bandAlpha, 0.0, -bandAlpha, 1.0 + bandAlpha, -2.0 * cosine, 1.0 - bandAlpha);

        case FilterShape::lowShelf:
        case FilterShape::highShelf:
            return shelf (gain, q, sine, cosine, settings.shape == FilterShape::highShelf);

        case FilterShape::passThrough:
            break;
    }

    return {};
}

std::complex<double> getResponse (const BiquadCoefficients& c, double angle) noexcept
{
    return getResponse (PreciseCoefficients { c.b0, c.b1, c.b2, c.a1, c.a2 }, angle);
}

std::complex<double> getResponse (const PreciseCoefficients& c, double angle) noexcept
{
    const auto z = std::polar (1.0, -angle); // a delay of one sample
    return (c.b0 + c.b1 * z + c.b2 * z * z) / (1.0 - c.a1 * z - c.a2 * z * z);
}

}
