#include "effects/channel-strip/ChannelStripSound.h"

#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

/** A shelf's real frequency differs from the one that the DAW shows: the knob's travel is mapped onto this range. */
struct ShelfRange
{
    float start, end, skew;

    float at (const juce::RangedAudioParameter& parameter, float shownFrequency) const
    {
        const auto position = parameter.convertTo0to1 (shownFrequency);
        return start + (end - start) * std::pow (position, 1.0f / skew);
    }
};

constexpr ShelfRange lowShelfRange { 100.0f, 500.0f, 0.707175f };
constexpr ShelfRange highShelfRange { 1900.0f, 10300.0f, 0.449302f };

constexpr struct
{
    float ratio, knee;
} compressions[] = { { 3.0f, 0.951f }, { 5.0f, 0.851f }, { 10.0f, 0.851f } };

/** Returns the cutoff of the low-pass that rolls off the treble at the highest drive settings. */
float driveLowPassFor (float drive) noexcept
{
    constexpr auto start = 7.7f, end = 10.0f;
    const auto rest = std::clamp (1.0f - (drive - start) / (end - start), 0.0f, 1.0f);
    return 10135.0f + 9865.0f * std::pow (rest, 1.0f / 0.8f);
}

}

ChannelStripSound::ChannelStripSound (ChannelStripParameters& p, const HostLink& link, std::atomic<float>& peak)
    : parameters (p), hostLink (link), gainReductionPeak (peak)
{
}

void ChannelStripSound::prepare (double sampleRate, int maximumBlockSize, int numChannels)
{
    driveLowPass.reset (sampleRate, 0.0001);
    gainReductionPeak = 0.0f;
    strip.prepare (sampleRate, maximumBlockSize, numChannels);
}

void ChannelStripSound::reset() noexcept
{
    forgetSignal();
    strip.reset();
}

void ChannelStripSound::forgetSignal() noexcept
{
    driveLowPass.setCurrentAndTargetValue (driveLowPassFor (parameters.drive.getTargetValue()));
    strip.forgetSignal();
}

void ChannelStripSound::beginBlock() noexcept
{
    auto& p = parameters;
    settings.equaliserIsOn = p.equaliserIsOn;
    settings.compressorIsOn = p.compressorIsOn;
    settings.reducesGain = ! hostLink.isPrintInstance();
    settings.highPassIsInPath = p.highPassIsInPath;
    settings.midIsBroad = p.midIsBroad;
    settings.equaliserComesFirst = p.equaliserComesFirst;

    // These parameters advance one smoothing step per block.
    settings.highPassHz = p.highPassFrequency.getNextValue();
    settings.lowShelfHz = lowShelfRange.at (p.lowShelfFrequency, p.lowShelfFrequency.getNextValue());
    settings.lowShelfDb = p.lowShelfGain.getNextValue();
    settings.midHz = p.midFrequency.getNextValue();
    settings.midDb = p.midGain.getNextValue();
    settings.highShelfHz = highShelfRange.at (p.highShelfFrequency, p.highShelfFrequency.getNextValue());
    settings.highShelfDb = p.highShelfGain.getNextValue();
    settings.mix = p.mix.getNextValue() / 100.0f;
    settings.drive = p.drive.getNextValue();
    settings.outputDb = p.outputLevel.getNextValue();

    driveLowPass.setTargetValue (driveLowPassFor (p.drive.getTargetValue()));
    settings.driveLowPassHz = driveLowPass.getNextValue();

    // These need no ramp, because the compressor's envelope smooths their effect.
    const auto& compression = compressions[std::clamp (juce::roundToInt (p.ratio.getTargetValue()), 0, 2)];
    settings.thresholdDb = p.threshold.getTargetValue();
    settings.ratio = compression.ratio;
    settings.knee = compression.knee;
}

void ChannelStripSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    strip.process (audio, settings);

    auto peak = gainReductionPeak.load();
    const auto reduction = strip.getGainReduction();

    while (reduction > peak && ! gainReductionPeak.compare_exchange_weak (peak, reduction))
    {
    }
}

std::unique_ptr<EffectSound> makeSound (VantorChannelStripAudioProcessor& processor)
{
    return std::make_unique<ChannelStripSound> (processor.parameters, processor.hostLink, processor.gainReductionPeak);
}

}
