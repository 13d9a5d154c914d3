#pragma once

#include "kit/dsp/filters/EqualiserSettings.h"

#include <array>
#include <complex>

namespace Vantor
{

/** The responses of an equaliser's bands, in double precision like the audio filters. Only the drawing thread uses them. */
class EqualiserCurves
{
public:
    /** Returns whether the curves have changed. An effect that is not prepared yet is drawn at 44100 Hz. */
    bool update (const EqualiserSettings&, double sampleRate) noexcept;

    /** Returns 1 for a band that is inactive or doesn't exist. */
    std::complex<double> getBandResponse (int band, double frequencyHz) const noexcept;

    std::complex<double> getTotalResponse (double frequencyHz) const noexcept;

private:
    static constexpr double defaultSampleRate = 44100.0;

    EqualiserSettings settings;
    double currentSampleRate = defaultSampleRate;
    std::array<PreciseCoefficients, EqualiserSettings::maxBands> coefficients {};
};

}
