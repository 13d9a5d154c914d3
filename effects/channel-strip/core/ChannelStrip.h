#pragma once

#include "effects/channel-strip/core/DriveStage.h"
#include "kit/dsp/GainComputer.h"
#include "kit/dsp/Glide.h"
#include "kit/dsp/filters/StereoFilterChain.h"

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** The strip's controls, in the units of its sound. */
struct ChannelStripSettings
{
    // These are the switches.
    bool equaliserIsOn = true;
    bool compressorIsOn = true;
    bool reducesGain = true; // false in a print rack, where the interface compresses; make-up and mix still apply
    bool equaliserComesFirst = true;
    bool highPassIsInPath = true; // if false, the high-pass filters the compressor's side chain
    bool midIsBroad = true;

    float highPassHz = 20.0f;
    float lowShelfHz = 250.0f, lowShelfDb = 0.0f;
    float midHz = 4000.0f, midDb = 0.0f;
    float highShelfHz = 3700.0f, highShelfDb = 0.0f;

    float thresholdDb = 0.0f;
    float ratio = 3.0f;
    float knee = 0.951f; // at 1 the knee is 35 dB wide
    float mix = 1.0f; // 0 to 1

    float drive = 0.0f; // 0 to 10
    float driveLowPassHz = 20000.0f;
    float outputDb = 0.0f;
};

/** The sound of the channel strip: high-pass, three-band equaliser and compressor in either order, drive, output. */
class ChannelStrip
{
public:
    void prepare (double sampleRate, int maximumBlockSize, int numChannels);

    /** Audio thread: clears filters and envelope; the settings of the next block apply without smoothing. */
    void reset() noexcept;

    /** Audio thread: one or two channels, no more samples than prepared for. A non-finite sample resets the filter that
        meets it and silences the block.
    */
    void process (juce::AudioBuffer<float>&, const ChannelStripSettings&) noexcept;

    /** Audio thread: clears the filters, and keeps the compressor's envelope; the settings of the next block apply without
        smoothing.
    */
    void forgetSignal() noexcept;

    /** Audio thread: the largest gain reduction of the last block in dB. */
    float getGainReduction() const noexcept { return gainReductionDb; }

private:
    void equalise (StereoFilterChain&, juce::AudioBuffer<float>&, const ChannelStripSettings&, bool isOn) noexcept;
    void processCompressor (juce::AudioBuffer<float>&, const ChannelStripSettings&) noexcept;
    void saturate (juce::AudioBuffer<float>&, const ChannelStripSettings&) noexcept;

    double sampleRate = 44100.0;

    // A low-pass at 20 kHz replaces a high shelf at 0 dB, but only if the equaliser was on in the first block.
    bool isFirstBlock = true, hasTopLowPass = false;

    // There is an equaliser on each side of the compressor, so that their order can change without a click.
    StereoFilterChain firstEqualiser, lastEqualiser, sideChainHighPass, driveFilters;
    GainComputer gainComputer; // always prepared for 44.1 kHz, so it reacts faster at higher sample rates
    DriveStage saturation;
    Glide dryGain, wetGain, drive, drivenShare, outputGain;
    juce::AudioBuffer<float> workBuffer, gainBuffer;
    float gainReductionDb = 0.0f;
    bool isSpoilt = false; // a stage has found a non-finite sample in this block
};

}
