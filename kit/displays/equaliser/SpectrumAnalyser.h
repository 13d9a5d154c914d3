#pragma once

#include "kit/dsp/feeds/AnalysisFeed.h"

#include <juce_dsp/juce_dsp.h>

#include <array>

namespace Vantor
{

/** The levels of a spectrum, which rise at once and fall steadily. Message thread only. */
class SpectrumAnalyser
{
public:
    static constexpr int numBins = AnalysisFeed::blockLength;

    SpectrumAnalyser();

    /** Transforms the block in place. The decay is how many dB the levels have fallen since the last call. */
    void analyse (AnalysisFeed::Block&, double newSampleRate, float decay);

    /** Lets all levels fall when there is no new block. */
    void lower (float decay);

    /** Return the bin of a frequency, and a bin's level in dB, which is minus infinity if the bin doesn't exist. */
    int binOf (float frequency) const noexcept;
    float getSpectrumLevel (int channel, int bin) const noexcept;

    /** Whether any level reaches this many dB. */
    bool reaches (float level) const noexcept { return loudest >= level; }

private:
    using Levels = std::array<float, numBins>;

    juce::dsp::FFT transform { 12 };
    juce::dsp::WindowingFunction<float> window { static_cast<size_t> (numBins), juce::dsp::WindowingFunction<float>::hann, true };
    std::array<Levels, 2> levels;
    double sampleRate = 0.0;
    float loudest;
};

}
