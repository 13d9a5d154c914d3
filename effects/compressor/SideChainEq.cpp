/*
 * Keeps a second pair of filters in step with the side-chain parameters, so that a window can draw
 * their curves. update() has to run before getBandResponse() shows a changed parameter.
 */
#include "effects/compressor/SideChainEq.h"

namespace Vantor
{

namespace
{

Biquad makeFilter (BiquadType type, double sampleRate)
{
    return { type, sampleRate, 1000.0f, 0.0f, 0.7f, false };
}

}

SideChainEq::SideChainEq (BrannicParameters& p)
    : parameters (p),
      displayFilters { makeFilter (BiquadType::highPass, currentSampleRate), makeFilter (BiquadType::highShelf, currentSampleRate) }
{
}

bool SideChainEq::isBandActive (const BrannicParameters& p, int band) noexcept
{
    const auto isSelected = static_cast<int> (p.selectedBand.get()) == band;
    // With solo on and band 1 selected, band 0 is inactive even if switched on; a selected band
    // that is off stays inactive too.
    return (band == 0 ? p.highPassIsOn : p.filterIsOn) && (! p.solo || isSelected);
}

BiquadType SideChainEq::getBandType (const BrannicParameters& p, int band) noexcept
{
    if (band == 0)
        return BiquadType::highPass;

    if (! p.filterIsPeak)
        return BiquadType::highShelf;

    return p.solo ? BiquadType::bandPass : BiquadType::peak;
}

bool SideChainEq::update (double sampleRate)
{
    auto hasChanged = sampleRate != currentSampleRate;

    if (hasChanged)
    {
        currentSampleRate = sampleRate;
        // New filters start from placeholder values, which the loop below replaces at once.
        displayFilters = { makeFilter (BiquadType::highPass, sampleRate), makeFilter (BiquadType::highShelf, sampleRate) };
    }

    for (int band = 0; band < numBands; ++band)
        hasChanged |= displayFilters[static_cast<std::size_t> (band)].setParameters (
            isBandActive (parameters, band), getBandFrequency (band), getBandGain (band), getBandQ (band), getBandType (parameters, band));

    return hasChanged;
}

std::complex<double> SideChainEq::getBandResponse (int band, double frequency) const
{
    return displayFilters[static_cast<std::size_t> (band)].getResponse (frequency);
}

void SideChainEq::setSelectedBand (int band)
{
    // The cast reaches the base class's assignment from a float, which the derived class's own
    // assignment hides.
    static_cast<juce::AudioParameterFloat&> (parameters.selectedBand) = static_cast<float> (band);
}

}
