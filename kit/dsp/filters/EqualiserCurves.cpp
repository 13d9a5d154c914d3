/*
 * Keeps a set of coefficients for each equaliser band and evaluates them at the frequencies asked
 * for. The queries only read what update has stored; before the first change is taken in, each
 * band responds with 1.
 */
#include "kit/dsp/filters/EqualiserCurves.h"

#include <cstddef>
#include <numbers>

namespace Vantor
{

bool EqualiserCurves::update (const EqualiserSettings& newSettings, double sampleRate) noexcept
{
    const auto newSampleRate = sampleRate > 0.0 ? sampleRate : defaultSampleRate;

    if (newSettings == settings && newSampleRate == currentSampleRate)
        return false;

    settings = newSettings;
    currentSampleRate = newSampleRate;

    for (int band = 0; band < EqualiserSettings::maxBands; ++band)
        coefficients[static_cast<std::size_t> (band)] = designFilterPrecisely (settings.getFilterSettings (band, currentSampleRate));

    return true;
}

std::complex<double> EqualiserCurves::getBandResponse (int band, double frequencyHz) const noexcept
{
    if (band < 0 || band >= EqualiserSettings::maxBands)
        return 1.0;

    const auto angle = 2.0 * std::numbers::pi * frequencyHz / currentSampleRate;
    return getResponse (coefficients[static_cast<std::size_t> (band)], angle);
}

std::complex<double> EqualiserCurves::getTotalResponse (double frequencyHz) const noexcept
{
    std::complex<double> total = 1.0;

    // The bands are in series, so their responses multiply: two bands at 6 dB, about 2 each, give
    // about 4, or 12 dB.
    for (int band = 0; band < EqualiserSettings::maxBands; ++band)
        total *= getBandResponse (band, frequencyHz);

    return total;
}

}
