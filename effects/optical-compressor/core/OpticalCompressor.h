#pragma once

#include "effects/optical-compressor/core/OpticalCell.h"
#include "effects/optical-compressor/core/OutputStage.h"
#include "kit/dsp/Glide.h"
#include "kit/dsp/filters/StereoFilterChain.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

/** The linear gain for a position of the Gain knob: 4 is about unity, 1.6 is -24 dB and 10 is +24 dB. */
float opticalMakeupGain (float knob) noexcept;

struct OpticalCompressorSettings
{
    float makeupGain = 1.01f; // linear
    float peakReduction = 0.0f; // 0 to 10
    bool isLimiter = false;
    float contour = 0.33f; // 0 to 1: how much the side chain emphasises the highs
    float highPassHz = 20.0f; // cutoff of the side chain's high-pass
    float wet = 1.0f;
    bool listensToSideChain = false;
};

/** The sound of the optical compressor: an optical cell that sees the filtered signal, and an output stage with colour. */
class OpticalCompressor
{
public:
    static FilterSettings getInputFilter (double sampleRate) noexcept;

    /** Returns the side-chain filters: the contour shelf and the high-pass. */
    static std::array<FilterSettings, 2> getSideChainFilters (double sampleRate, const OpticalCompressorSettings&) noexcept;

    void prepare (double sampleRate, int maximumBlockSize);

    /** Audio thread: one or two channels, no more samples than prepared for. Writes the gain reduction of each sample, 0
        dB or less, into a buffer of the same length. If that buffer has one channel, one cell serves a stereo pair; with
        two, each channel is compressed by itself, as in mono. A non-finite sample silences the block.
    */
    void process (juce::AudioBuffer<float>&, juce::AudioBuffer<float>& reductionDb, const OpticalCompressorSettings&) noexcept;

    /** Audio thread: clears the filters and the cell; the settings of the next block apply without smoothing. */
    void reset() noexcept;

    /** Audio thread: clears the filters, and keeps the cell's state; the settings of the next block apply without smoothing. */
    void forgetSignal() noexcept;

private:
    void resetCells() noexcept;

    double sampleRate = 44100.0;
    StereoFilterChain input, sideChain;
    std::array<OpticalCell, 2> cells;
    OutputStage outputStage;
    Glide makeupGain, wetShare, listeningShare;
    juce::AudioBuffer<float> wetBuffer, sideChainBuffer;
};

}
