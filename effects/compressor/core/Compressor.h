#pragma once

#include "kit/dsp/GainComputer.h"
#include "kit/dsp/Glide.h"
#include "kit/dsp/filters/StereoFilterChain.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

class AnalysisFeed;
class LevelFeed;

/** Everything that the compressor's sound depends on. */
struct CompressorSettings
{
    enum class Analyses
    {
        nothing,
        input,
        sideChain
    };

    /** Returns what the analyser shows for a value of its type parameter. */
    static Analyses analysesFor (float type) noexcept
    {
        return type == 2.0f ? Analyses::input : (type == 3.0f ? Analyses::sideChain : Analyses::nothing);
    }

    std::array<FilterSettings, 2> sideChainFilters; // these filter the detector signal, not the audio
    Analyses analyses = Analyses::nothing;
    bool listensToSideChain = false;

    GainComputerSettings gain;
    bool mutesFullReduction = true; // a reduction of 100 dB or more gives silence

    float makeupDb = 0.0f;
    float mix = 1.0f; // 0 is fully dry
};

/** The modern compressor, for one or two channels: side-chain filters, gain computer, make-up gain and mix. */
class Compressor
{
public:
    /** The feeds are optional, and receive the data for the displays. */
    explicit Compressor (LevelFeed* = nullptr, AnalysisFeed* = nullptr);

    /** Allocates all memory. */
    void prepare (double sampleRate, int maximumBlockSize, int numChannels);

    /** Clears filters and envelope; the settings of the next block apply without smoothing. */
    void reset() noexcept;

    /** Clears the side-chain filters, and keeps the envelope; the settings of the next block apply without smoothing. */
    void forgetSignal() noexcept;

    /** Processes a block in place. */
    void process (juce::AudioBuffer<float>&, const CompressorSettings&) noexcept;

private:
    void filterSideChain (const juce::AudioBuffer<float>& input, juce::AudioBuffer<float>& sideChain, const CompressorSettings&) noexcept;
    void mix (juce::AudioBuffer<float>&, const juce::AudioBuffer<float>& compressed) noexcept;

    LevelFeed* const levelFeed;
    AnalysisFeed* const analysisFeed;

    StereoFilterChain sideChainFilters;
    GainComputer gainComputer;
    Glide makeupGain, wetShare;
    Glide sideChainShare; // 1 while the user listens to the side chain, otherwise 0
    juce::AudioBuffer<float> sideChainBuffer, compressedBuffer;
    juce::AudioBuffer<float> gainBuffer; // for each sample its gain, in dB and linear
};

}
