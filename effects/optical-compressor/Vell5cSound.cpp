#include "effects/optical-compressor/Vell5cSound.h"

#include <cmath>

namespace Vantor
{

namespace
{

/** 4 is unity, 1.6 is -24 dB and 10 is +24 dB. */
float makeupFor (float knob) noexcept
{
    constexpr auto stageGain = 1.01f;
    const auto levelDb = knob < 1.0e-10f ? -200.0f : 24.0f * std::log10 (knob / 4.0f) / std::log10 (2.5f);
    return stageGain * juce::Decibels::decibelsToGain (levelDb);
}

}

Vell5cSound::Vell5cSound (Vell5cParameters& p, MeterBallistics& m, bool showsReduction)
    : parameters (p), meter (m), alwaysShowsReduction (showsReduction)
{
}

void Vell5cSound::prepare (double sampleRate, int maximumBlockSize, int)
{
    compressor.prepare (sampleRate, maximumBlockSize);
    reductionDb.assign (static_cast<std::size_t> (maximumBlockSize), 0.0f);
    steps.prepare (sampleRate);

    meter.setSampleRate (sampleRate);
    setUpMeter();
    readParameters();
}

void Vell5cSound::readParameters() noexcept
{
    auto& p = parameters;
    settings.makeupGain = makeupFor (p.gain.getNextValue());
    settings.peakReduction = p.peakReduction.getNextValue();
    settings.contour = p.contour.getNextValue();
    settings.highPassHz = p.highPassFrequency.getNextValue();
    settings.wet = p.mix.getNextValue();
    settings.isLimiter = p.limiterMode;
    settings.listensToSideChain = p.sideChainListen;
}

bool Vell5cSound::isMoving() noexcept
{
    auto& p = parameters;

    for (auto* parameter : { &p.gain, &p.peakReduction, &p.contour, &p.highPassFrequency, &p.mix })
        if (parameter->isSmoothing())
            return true;

    return false;
}

void Vell5cSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto readControls = [this] {
        const auto moves = isMoving();
        readParameters();
        return moves;
    };

    steps.run (audio.getNumSamples(), readControls, [&] (int start, int length) {
        juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        compressor.process (run, reductionDb.data() + start, settings);
    });

    feedMeter (audio);
}

void Vell5cSound::setUpMeter() noexcept
{
    meterShowsOutput = parameters.meterShowsOutput && ! alwaysShowsReduction;
    meter.setLinear (! meterShowsOutput);
    meter.setMode (meterShowsOutput ? MeterMode::peak : MeterMode::lastSample);
    meter.setTimeConstant (meterShowsOutput ? 12.0f : -1.0f);
    meter.setPeakHold (0.0f);
    meter.setPeakHoldEnabled (meterShowsOutput);
    meter.reset();
}

void Vell5cSound::feedMeter (const juce::AudioBuffer<float>& output) noexcept
{
    if (meterShowsOutput != (parameters.meterShowsOutput && ! alwaysShowsReduction))
        setUpMeter();

    const auto* reduction = reductionDb.data();

    if (meterShowsOutput)
        meter.pushBuffer (output);
    else
        meter.pushChannels (&reduction, 1, output.getNumSamples());
}

}
