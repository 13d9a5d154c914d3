/*
 * Keeps one filter per band so that the window can draw the bands' responses. update copies the
 * parameters into the filters and reports whether anything moved; getBandResponse then reads the
 * filters as the last update left them.
 */
#include "effects/modern-eq/SelvaneCurves.h"

namespace Vantor
{

SelvaneCurves::SelvaneCurves (const SelvaneParameters& p)
    : parameters (p)
{
    // The stored rate starts at 0, so this first call fills the filters, and getBandResponse has
    // six to index from then on.
    update (44100.0, 0);
}

bool SelvaneCurves::update (double sampleRate, int soloBand)
{
    auto hasChanged = sampleRate != currentSampleRate;

    if (hasChanged)
    {
        // A new rate rebuilds all the filters as switched off; the loop below gives them their
        // parameters again in the same call.
        currentSampleRate = sampleRate;
        filters.assign (SelvaneParameters::numBands, { BiquadType::off, sampleRate, 1000.0f, 0.0f, 0.7f, false });
    }

    for (int band = 0; band < SelvaneParameters::numBands; ++band)
    {
        const auto& p = parameters[band];
        // The |= runs setParameters for each band even after a change has been found; a
        // short-circuiting || would leave the later bands stale.
        hasChanged |= filters[static_cast<std::size_t> (band)].setParameters (
            parameters.isBandActive (band, soloBand), p.frequency, p.gain, p.q, parameters.getFilterKind (band));
    }

    return hasChanged;
}

std::complex<double> SelvaneCurves::getBandResponse (int band, double frequency) const
{
    return filters[static_cast<std::size_t> (band)].getResponse (frequency);
}

}
