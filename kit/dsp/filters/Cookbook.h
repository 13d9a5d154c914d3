#pragma once

#include <complex>

namespace Vantor
{

/** The second-order sections that the effects' filters are made of. */
enum class FilterShape
{
    highPass,
    firstOrderHighPass,
    lowShelf,
    peak,
    highShelf,
    lowPass,
    firstOrderLowPass,
    notch,
    bandPass,
    passThrough
};

/** A section's coefficients, divided by a0. The feedback coefficients are negated, so the filter adds all five terms. */
template <typename Number>
struct SectionCoefficients
{
    Number b0 = 1, b1 = 0, b2 = 0;
    Number a1 = 0, a2 = 0;
};

using BiquadCoefficients = SectionCoefficients<float>;
using PreciseCoefficients = SectionCoefficients<double>;

/** The inputs of the audio-equaliser cookbook's formulae for one filter. */
struct FilterSettings
{
    FilterShape shape = FilterShape::passThrough;
    double sampleRate = 44100.0;
    float frequencyHz = 1000.0f;
    float gainDb = 0.0f;
    float q = 0.7f; // the slope S of a shelf; octaves for peak, notch and band-pass with qIsBandwidth
    bool qIsBandwidth = false;
};

/** Computes the coefficients of one section. The frequency is limited to 0.49 times the sample rate. */
BiquadCoefficients designFilter (const FilterSettings&) noexcept;
PreciseCoefficients designFilterPrecisely (const FilterSettings&) noexcept;

/** Returns a section's complex response at the angular frequency 2 pi f / fs. */
std::complex<double> getResponse (const BiquadCoefficients&, double angle) noexcept;
std::complex<double> getResponse (const PreciseCoefficients&, double angle) noexcept;

}
