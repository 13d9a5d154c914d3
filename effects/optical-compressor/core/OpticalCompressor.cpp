/*
 * Compresses a block by running two copies of it side by side. One copy is filtered into the side
 * chain, where the light cells derive a gain per sample; the other is multiplied by that gain,
 * amplified and coloured by the output stage. The dry signal stays in the caller's buffer until
 * the final crossfades. Each stage reports whether its samples were finite, and one failure
 * silences the block and clears all the state.
 */
#include "effects/optical-compressor/core/OpticalCompressor.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

void copySamples (juce::AudioBuffer<float>& destination, const juce::AudioBuffer<float>& source) noexcept
{
    for (int channel = 0; channel < source.getNumChannels(); ++channel)
        destination.copyFrom (channel, 0, source, channel, 0, source.getNumSamples());
}

}

// Knob 4 gives 0 dB and so just the stage gain of 1.01, the default in the settings. A knob at
// zero would have no logarithm; its -200 dB lies below JUCE's floor of -100 dB and becomes a gain
// of exactly 0.
float opticalMakeupGain (float knob) noexcept
{
    constexpr auto stageGain = 1.01f;
    const auto levelDb = knob < 1.0e-10f ? -200.0f : 24.0f * std::log10 (knob / 4.0f) / std::log10 (2.5f);
    return stageGain * juce::Decibels::decibelsToGain (levelDb);
}

FilterSettings OpticalCompressor::getInputFilter (double rate) noexcept
{
    return { .shape = FilterShape::highPass, .sampleRate = rate, .frequencyHz = 18.0f, .q = 0.707f };
}

std::array<FilterSettings, 2> OpticalCompressor::getSideChainFilters (double rate, const OpticalCompressorSettings& settings) noexcept
{
    // At the default contour of 0.33 the shelf sits near 14 kHz with about -0.4 dB, so it is
    // almost flat.
    const auto mix = [&] (float flat, float bright) { return (1.0f - settings.contour) * flat + settings.contour * bright; };

    return { { { .shape = FilterShape::highShelf,
                 .sampleRate = rate,
                 .frequencyHz = mix (18000.0f, 5800.0f),
                 .gainDb = mix (-6.7f, 12.5f),
                 .q = mix (0.3f, 0.5f) },
               { .shape = FilterShape::highPass, .sampleRate = rate, .frequencyHz = settings.highPassHz, .q = 0.707f } } };
}

void OpticalCompressor::prepare (double newSampleRate, int maximumBlockSize)
{
    sampleRate = newSampleRate;
    outputStage.setSampleRate (sampleRate);

    for (auto& cell : cells)
        cell.prepare (sampleRate);

    for (auto* glide : { &makeupGain, &wetShare, &listeningShare })
        glide->reset (sampleRate);

    // The side chain's sections are set in process instead, as they depend on the settings.
    input.setSection (0, getInputFilter (sampleRate));
    // Allocated here for two channels, so that process can borrow this memory without allocating
    // on the audio thread.
    wetBuffer.setSize (2, maximumBlockSize);
    sideChainBuffer.setSize (2, maximumBlockSize);
    reset();
}

void OpticalCompressor::reset() noexcept
{
    forgetSignal();
    resetCells();
}

void OpticalCompressor::resetCells() noexcept
{
    for (auto& cell : cells)
        cell.reset();
}

void OpticalCompressor::forgetSignal() noexcept
{
    input.reset();
    sideChain.reset();
    outputStage.reset();

    for (auto* glide : { &makeupGain, &wetShare, &listeningShare })
        glide->reset();
}

void OpticalCompressor::process (juce::AudioBuffer<float>& audio,
                                 juce::AudioBuffer<float>& reductionDb,
                                 const OpticalCompressorSettings& settings) noexcept
{
    const auto numChannels = audio.getNumChannels(), numSamples = audio.getNumSamples();
    const auto numCells = reductionDb.getNumChannels();
    // True whenever each channel has its own cell, so also for two channels with two reduction
    // channels. Otherwise one cell hears both channels, which needs a stereo block.
    const auto isMono = numCells == numChannels;
    juce::AudioBuffer<float> wet (wetBuffer.getArrayOfWritePointers(), numChannels, numSamples);
    juce::AudioBuffer<float> seen (sideChainBuffer.getArrayOfWritePointers(), numChannels, numSamples);

    copySamples (wet, audio);
    auto isFine = input.process (wet);

    // In mono the side chain takes the signal from before the input filter, with its lowest frequencies.
    copySamples (seen, isMono ? audio : wet);
    const auto [shelf, highPass] = getSideChainFilters (sampleRate, settings);
    sideChain.setSection (0, shelf);
    sideChain.setSection (1, highPass);
    // The call stands before the && so that the filter runs even if an earlier stage has failed.
    isFine = sideChain.process (seen) && isFine;

    for (int channel = 0; channel < numCells; ++channel)
    {
        auto& cell = cells[static_cast<std::size_t> (channel)];
        // With a cell per channel, the limiter listens to the compressor's filtered input instead
        // of the side chain. A null pointer makes it use the side chain's level.
        const auto* limiterInput = isMono ? wet.getReadPointer (channel) : nullptr;

        cell.computeTarget (seen.getReadPointer (channel), seen.getReadPointer (isMono ? channel : 1), limiterInput,
                            reductionDb.getWritePointer (channel), numSamples, settings.peakReduction, settings.isLimiter);
    }

    if (numCells == 2)
        OpticalCell::followBoth (cells, reductionDb.getArrayOfWritePointers(), numSamples);
    else
        cells[0].follow (reductionDb.getWritePointer (0), numSamples);

    // The second cell is tested even when it is idle; its state is then simply the one it last
    // had.
    isFine = cells[0].isFinite() && cells[1].isFinite() && isFine;

    for (int channel = 0; channel < numChannels; ++channel)
    {
        auto* samples = wet.getWritePointer (channel);
        // A shared cell gives both channels the same gain, which keeps the stereo balance.
        const auto* gainDb = reductionDb.getReadPointer (isMono ? channel : 0);

        for (int i = 0; i < numSamples; ++i)
            samples[i] *= dbToGain (gainDb[i]);
    }

    // The makeup gain comes before the output stage, so turning it up also drives the saturation
    // harder.
    makeupGain.setTarget (settings.makeupGain);
    makeupGain.applyTo (wet);
    isFine = outputStage.process (wet) && isFine;

    wetShare.setTarget (settings.wet);
    wetShare.crossfade (audio, wet);
    // This fade follows the wet mix, so listening replaces the result whatever the mix is.
    listeningShare.setTarget (settings.listensToSideChain ? 1.0f : 0.0f);
    listeningShare.crossfade (audio, seen);

    if (! isFine)
    {
        // Filters and cells feed their own output back, so a NaN left in them would spoil every
        // later block.
        forgetSignal();
        resetCells();
        audio.clear();
        reductionDb.clear();
    }
}

}
