#include "kit/displays/equaliser/SpectrumAnalyser.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

namespace
{

constexpr auto silence = -std::numeric_limits<float>::infinity();

}

SpectrumAnalyser::SpectrumAnalyser()
    : loudest (silence)
{
    for (auto& channel : levels)
        channel.fill (silence);
}

void SpectrumAnalyser::analyse (AnalysisFeed::Block& block, double newSampleRate, float decay)
{
    sampleRate = newSampleRate;
    lower (decay);

    for (size_t channel = 0; channel < static_cast<size_t> (block.numChannels); ++channel)
    {
        auto* samples = block.channels[channel].data();
        window.multiplyWithWindowingTable (samples, static_cast<size_t> (numBins));
        transform.performFrequencyOnlyForwardTransform (samples);

        for (size_t bin = 0; bin < static_cast<size_t> (numBins); ++bin)
        {
            const auto level = 20.0f * std::log10 (samples[bin] * 0.5f / static_cast<float> (numBins));
            auto& shown = levels[channel][bin];
            shown = std::max (shown, std::isfinite (level) ? level : silence);
            loudest = std::max (loudest, shown);
        }
    }
}

void SpectrumAnalyser::lower (float decay)
{
    loudest -= decay;

    for (auto& channel : levels)
        for (auto& level : channel)
            level -= decay;
}

int SpectrumAnalyser::binOf (float frequency) const noexcept
{
    return sampleRate > 0.0 ? juce::roundToInt (static_cast<double> (frequency) / sampleRate * numBins) : 0;
}

float SpectrumAnalyser::getSpectrumLevel (int channel, int bin) const noexcept
{
    return juce::isPositiveAndBelow (bin, numBins) && sampleRate > 0.0 ? levels[static_cast<size_t> (channel)][static_cast<size_t> (bin)] : silence;
}

}
