#include "effects/channel-strip/core/ChannelStrip.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor
{

namespace
{

constexpr float passQ = 0.84f;
constexpr float butterworthQ = 0.70710677f;

/** Snaps a small, non-zero shelf gain to ±0.4 dB. */
float snapShelfGain (float gainDb) noexcept
{
    constexpr auto smallest = 0.5f, snapped = 0.4f;
    return gainDb != 0.0f && std::abs (gainDb) < smallest ? std::copysign (snapped, gainDb) : gainDb;
}

/** Maps the drive knob to the soft clipper's drive, which rises quickly at first and then flattens. */
float softClipDrive (float drive) noexcept
{
    return 0.1f + 0.9f * std::pow (std::clamp (drive / 10.0f, 0.0f, 1.0f), 1.0f / 1.68f);
}

}

void ChannelStrip::prepare (double newSampleRate, int maximumBlockSize, int numChannels)
{
    sampleRate = newSampleRate;
    saturation.setSampleRate (static_cast<float> (sampleRate));
    saturation.setToneFrequency (15000.0f);

    for (auto* glide : { &dryGain, &wetGain, &drive, &drivenShare, &outputGain })
        glide->reset (sampleRate);

    workBuffer.setSize (numChannels, maximumBlockSize);
    gainBuffer.setSize (1, maximumBlockSize);
    reset();
}

void ChannelStrip::reset() noexcept
{
    forgetSignal();
    gainComputer.reset();
    gainReductionDb = 0.0f;
}

void ChannelStrip::forgetSignal() noexcept
{
    saturation.reset();

    for (auto* filters : { &firstEqualiser, &lastEqualiser, &sideChainHighPass, &driveFilters })
        filters->reset();

    for (auto* glide : { &dryGain, &wetGain, &drive, &drivenShare, &outputGain })
        glide->reset();

    isFirstBlock = true;
}

void ChannelStrip::process (juce::AudioBuffer<float>& audio, const ChannelStripSettings& settings) noexcept
{
    if (std::exchange (isFirstBlock, false))
        hasTopLowPass = settings.equaliserIsOn;

    isSpoilt = false;

    equalise (firstEqualiser, audio, settings, settings.equaliserIsOn && settings.equaliserComesFirst);
    processCompressor (audio, settings);
    equalise (lastEqualiser, audio, settings, settings.equaliserIsOn && ! settings.equaliserComesFirst);
    saturate (audio, settings);

    if (isSpoilt)
        audio.clear();

    outputGain.setTarget (juce::Decibels::decibelsToGain (settings.outputDb));
    outputGain.applyTo (audio);
}

void ChannelStrip::equalise (StereoFilterChain& equaliser, juce::AudioBuffer<float>& audio, const ChannelStripSettings& settings, bool isOn) noexcept
{
    const auto lowShelfDb = snapShelfGain (settings.lowShelfDb), highShelfDb = snapShelfGain (settings.highShelfDb);
    const auto with = [&] (FilterShape shape, float frequency, float gainDb, float q) {
        return isOn ? FilterSettings { shape, sampleRate, frequency, gainDb, q } : FilterSettings();
    };

    // At the bottom of its range the high-pass counts as off, unless the low shelf is at 0 dB.
    if (settings.highPassIsInPath && (lowShelfDb == 0.0f || settings.highPassHz >= 21.0f))
        equaliser.setSection (0, with (FilterShape::highPass, settings.highPassHz, 0.0f, passQ));
    else
        equaliser.bypassSection (0);

    equaliser.setSection (1, with (FilterShape::lowShelf, settings.lowShelfHz, lowShelfDb, 0.71f));
    equaliser.setSection (2, with (FilterShape::peak, settings.midHz, settings.midDb, settings.midIsBroad ? 0.34f : 1.68f));
    equaliser.setSection (3, with (FilterShape::highShelf, settings.highShelfHz, highShelfDb, 0.54f));

    if (hasTopLowPass && std::abs (highShelfDb) <= 0.1f)
        equaliser.setSection (4, with (FilterShape::lowPass, 20000.0f, 0.0f, passQ));
    else
        equaliser.bypassSection (4);

    isSpoilt |= ! equaliser.process (audio);
}

void ChannelStrip::processCompressor (juce::AudioBuffer<float>& audio, const ChannelStripSettings& settings) noexcept
{
    const auto makeupDb = autoGainDb (settings.thresholdDb, settings.ratio);
    const auto mix = settings.compressorIsOn ? settings.mix : 0.0f;
    dryGain.setTarget (1.0f - mix);
    wetGain.setTarget (mix * juce::Decibels::decibelsToGain (makeupDb));
    gainReductionDb = 0.0f;

    if (! settings.compressorIsOn && ! dryGain.isMoving() && ! wetGain.isMoving())
        return;

    const auto numSamples = audio.getNumSamples();
    juce::AudioBuffer<float> sideChain (workBuffer.getArrayOfWritePointers(), audio.getNumChannels(), numSamples);

    for (int channel = 0; channel < audio.getNumChannels(); ++channel)
        sideChain.copyFrom (channel, 0, audio, channel, 0, numSamples);

    if (! settings.highPassIsInPath)
    {
        sideChainHighPass.setSection (0, { FilterShape::highPass, sampleRate, settings.highPassHz, 0.0f, passQ });
        isSpoilt |= ! sideChainHighPass.process (sideChain);
    }

    GainComputerSettings curve;
    curve.thresholdDb = settings.thresholdDb;
    curve.ratio = settings.ratio;
    curve.knee = settings.knee;
    curve.attackMs = 3.0f;
    curve.releaseMs = 200.0f;

    auto* gain = gainBuffer.getWritePointer (0);

    if (settings.reducesGain)
        gainComputer.process (sideChain.getReadPointer (0), sideChain.getReadPointer (sideChain.getNumChannels() - 1), gain, numSamples, curve);
    else
        juce::FloatVectorOperations::clear (gain, numSamples);

    gainReductionDb = -juce::FloatVectorOperations::findMinimum (gain, numSamples);

    for (int i = 0; i < numSamples; ++i)
        gain[i] = gain[i] > -100.0f ? dbToGain (gain[i]) : 0.0f;

    for (int i = 0; i < numSamples; ++i)
        gain[i] = dryGain.getNextValue() + wetGain.getNextValue() * gain[i];

    for (int channel = 0; channel < audio.getNumChannels(); ++channel)
        juce::FloatVectorOperations::multiply (audio.getWritePointer (channel), gain, numSamples);
}

void ChannelStrip::saturate (juce::AudioBuffer<float>& audio, const ChannelStripSettings& settings) noexcept
{
    drive.setTarget (settings.drive);
    drivenShare.setTarget (settings.drive > 0.0f ? 1.0f : 0.0f);

    if (drivenShare.getValue() == 0.0f && ! drivenShare.isMoving())
    {
        saturation.reset();
        driveFilters.reset();
        return;
    }

    const auto numChannels = audio.getNumChannels(), numSamples = audio.getNumSamples();
    juce::AudioBuffer<float> driven (workBuffer.getArrayOfWritePointers(), numChannels, numSamples);

    for (int start = 0, length = 0; start < numSamples; start += length)
    {
        length = std::min (numSamples - start, drive.isMoving() ? 1 : numSamples);
        saturation.setDrive (0.6f + 0.04f * drive.getValue(), softClipDrive (drive.getValue()));
        drive.skip (length);

        juce::AudioBuffer<float> destination (driven.getArrayOfWritePointers(), numChannels, start, length);
        saturation.process ({ audio.getArrayOfWritePointers(), numChannels, start, length }, destination);
    }

    if (settings.drive >= 7.7f && sampleRate < 176400.0)
        driveFilters.setSection (0, { FilterShape::lowPass, sampleRate, settings.driveLowPassHz, 0.0f, butterworthQ });
    else
        driveFilters.bypassSection (0);

    driveFilters.setSection (1, { FilterShape::highPass, sampleRate, 20.0f, 0.0f, butterworthQ });
    isSpoilt |= ! driveFilters.process (driven);
    drivenShare.crossfade (audio, driven);

    if (! saturation.isFinite())
    {
        saturation.reset();
        isSpoilt = true;
    }
}

}
