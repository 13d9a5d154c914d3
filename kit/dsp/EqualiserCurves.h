#pragma once

#include "kit/dsp/EqualiserSettings.h"

#include <array>
#include <complex>

namespace Vantor
{

/** The responses of an equaliser's bands, in double precision like the sound. They belong to the thread that draws. */
class EqualiserCurves
{
public:
    /** Tells whether anything differs from before. An effect that is not prepared yet is drawn at 44100 Hz. */
    bool update (const EqualiserSettings&, double sampleRate) noexcept;

    /** 1 for a band that doesn't work or doesn't exist. */
    std::complex<double> getBandResponse (int band, double frequencyHz) const noexcept;

    std::complex<double> getTotalResponse (double frequencyHz) const noexcept;

private:
    static constexpr double defaultSampleRate = 44100.0;

    EqualiserSettings settings;
    double currentSampleRate = defaultSampleRate;
    std::array<PreciseCoefficients, EqualiserSettings::maxBands> coefficients {};
};

}
