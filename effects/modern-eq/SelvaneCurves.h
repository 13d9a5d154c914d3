#pragma once

#include "effects/modern-eq/SelvaneParameters.h"

#include <complex>

namespace Vantor
{

/** What the window draws of each band. These filters never hear a sound; the audio has its own. Message thread. */
class SelvaneCurves
{
public:
    explicit SelvaneCurves (const SelvaneParameters&);

    /** Makes the curves follow the parameters, and tells whether one has changed. Call it when the window opens, in its
        timer, and after setting a parameter.
    */
    bool update (double sampleRate, int soloBand);

    std::complex<double> getBandResponse (int band, double frequency) const;

private:
    const SelvaneParameters& parameters;
    double currentSampleRate = 0.0;
    std::vector<Biquad> filters;
};

}
