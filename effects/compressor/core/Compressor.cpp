/*
 * Compresses one or two channels in place. A filtered copy of the input drives the gain computer,
 * and its single gain curve is applied to every channel in a separate buffer, so the dry signal
 * stays in the audio buffer until the mix. Make-up gain and mix then join the two, and a final
 * crossfade can replace the result with the side chain. prepare has to run before process, which
 * only takes views of the work buffers and never resizes them.
 */
#include "effects/compressor/core/Compressor.h"

#include "kit/dsp/Decibels.h"
#include "kit/dsp/feeds/AnalysisFeed.h"
#include "kit/dsp/feeds/LevelFeed.h"

namespace Vantor
{

namespace
{

/** Returns a view of the start of a buffer, without allocating. */
juce::AudioBuffer<float> firstSamples (juce::AudioBuffer<float>& buffer, int numChannels, int numSamples) noexcept
{
    // The view points into the given buffer, so it must not outlive it, and the requested size
    // must lie within what prepare allocated.
    return { buffer.getArrayOfWritePointers(), numChannels, numSamples };
}

}

Compressor::Compressor (LevelFeed* levels, AnalysisFeed* analysis) : levelFeed (levels), analysisFeed (analysis) {}

void Compressor::prepare (double sampleRate, int maximumBlockSize, int numChannels)
{
    gainComputer.prepare (sampleRate);

    for (auto* glide : { &makeupGain, &wetShare, &sideChainShare })
        glide->reset (sampleRate);

    sideChainBuffer.setSize (numChannels, maximumBlockSize);
    compressedBuffer.setSize (numChannels, maximumBlockSize);
    gainBuffer.setSize (2, maximumBlockSize);

    if (levelFeed != nullptr)
        levelFeed->prepare (sampleRate);

    reset();
}

void Compressor::reset() noexcept
{
    forgetSignal();
    gainComputer.reset();
}

void Compressor::forgetSignal() noexcept
{
    sideChainFilters.reset();

    for (auto* glide : { &makeupGain, &wetShare, &sideChainShare })
        glide->reset();
}

void Compressor::filterSideChain (const juce::AudioBuffer<float>& input, juce::AudioBuffer<float>& sideChain, const CompressorSettings& settings) noexcept
{
    using Analyses = CompressorSettings::Analyses;
    const auto numSamples = input.getNumSamples();

    // The filters work in place, so they get a copy; the audio itself has to reach the gain stage
    // unfiltered.
    for (int channel = 0; channel < input.getNumChannels(); ++channel)
        sideChain.copyFrom (channel, 0, input, channel, 0, numSamples);

    for (std::size_t band = 0; band < settings.sideChainFilters.size(); ++band)
        sideChainFilters.setSection (band, settings.sideChainFilters[band]);

    sideChainFilters.process (sideChain);

    if (analysisFeed != nullptr && settings.analyses != Analyses::nothing)
        analysisFeed->pushAnalyserBlock (settings.analyses == Analyses::input ? input : sideChain);
}

void Compressor::process (juce::AudioBuffer<float>& audio, const CompressorSettings& settings) noexcept
{
    const auto numChannels = audio.getNumChannels();
    const auto numSamples = audio.getNumSamples();

    auto sideChain = firstSamples (sideChainBuffer, numChannels, numSamples);
    auto compressed = firstSamples (compressedBuffer, numChannels, numSamples);
    filterSideChain (audio, sideChain, settings);

    auto* gainDb = gainBuffer.getWritePointer (0);
    auto* gain = gainBuffer.getWritePointer (1);
    // With one channel, numChannels - 1 is 0 and the detector reads that channel twice. At least
    // one channel is required.
    gainComputer.process (sideChain.getReadPointer (0), sideChain.getReadPointer (numChannels - 1), gainDb, numSamples, settings.gain);

    const auto silenceDb = settings.mutesFullReduction ? -100.0f : -700.0f; // -700 dB is the limit of dbToGain

    // At exactly -100 dB the gain is 0 if full reductions are muted, and about 0.00001 if they are
    // not.
    for (int i = 0; i < numSamples; ++i)
        gain[i] = gainDb[i] > silenceDb ? dbToGain (gainDb[i]) : 0.0f;

    for (int channel = 0; channel < numChannels; ++channel)
        juce::FloatVectorOperations::multiply (compressed.getWritePointer (channel), audio.getReadPointer (channel), gain, numSamples);

    // This has to come before the mix, while audio still holds the unprocessed input.
    if (levelFeed != nullptr)
        levelFeed->pushBuffers (audio, settings.listensToSideChain ? sideChain : compressed, gainDb);

    makeupGain.setTarget (juce::Decibels::decibelsToGain (settings.makeupDb));
    wetShare.setTarget (settings.mix);
    mix (audio, compressed);

    sideChainShare.setTarget (settings.listensToSideChain ? 1.0f : 0.0f);
    sideChainShare.crossfade (audio, sideChain);
}

void Compressor::mix (juce::AudioBuffer<float>& audio, const juce::AudioBuffer<float>& compressed) noexcept
{
    for (int start = 0, length = 0; start < audio.getNumSamples(); start += length)
    {
        // While either glide moves, a pass covers one sample, so both values advance sample by
        // sample. Once both rest, one pass covers the remainder of the block.
        length = makeupGain.isMoving() || wetShare.isMoving() ? 1 : audio.getNumSamples() - start;
        const auto makeup = makeupGain.getNextValue(), wet = wetShare.getNextValue();

        for (int channel = 0; channel < audio.getNumChannels(); ++channel)
        {
            auto* output = audio.getWritePointer (channel, start);
            const auto* source = compressed.getReadPointer (channel, start);

            // With a make-up gain of 2, a wet share of 0.5, a compressed sample of 0.4 and a dry
            // one of 0.8, the result is 0.5 * 0.4 * 2 + 0.5 * 0.8 = 0.8.
            for (int i = 0; i < length; ++i)
                output[i] = wet * source[i] * makeup + (1.0f - wet) * output[i];
        }
    }
}

}
