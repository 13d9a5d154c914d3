/*
 * Runs the compressor over each block and feeds the meter. process lets steps divide the block,
 * reads the controls through readControls and compresses each run in place, while the reduction is
 * collected in a buffer of its own. feedMeter then shows either the finished output or that
 * reduction. prepare must come first, because it sizes the reduction buffer and chooses the
 * meter's source.
 */
#include "effects/optical-compressor/Vell5cSound.h"

#include "effects/optical-compressor/Vell5cAudioProcessor.h"

namespace Vantor
{

Vell5cSound::Vell5cSound (Vell5cParameters& p, MeterBallistics& m, bool showsReduction)
    : parameters (p), meter (m), alwaysShowsReduction (showsReduction)
{
}

void Vell5cSound::prepare (double sampleRate, int maximumBlockSize, int)
{
    compressor.prepare (sampleRate, maximumBlockSize);
    // One channel of reduction serves all audio channels. process writes to it at the block's own
    // offsets, so a block must not be longer than maximumBlockSize.
    reductionDb.setSize (1, maximumBlockSize);
    steps.prepare (sampleRate);

    meter.setSampleRate (sampleRate);
    // Sets the source up unconditionally; afterwards feedMeter does so when the choice changes.
    meterSource = getWantedSource();
    setUpMeter (meter, meterSource);
}

void Vell5cSound::reset() noexcept
{
    compressor.reset();
    steps.reset();
}

void Vell5cSound::updateParameters() noexcept
{
    auto& p = parameters;
    settings.makeupGain = opticalMakeupGain (p.gain.getNextValue());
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

    // Covers the five continuous controls; the two switches have no smoothing to wait for.
    for (auto* parameter : { &p.gain, &p.peakReduction, &p.contour, &p.highPassFrequency, &p.mix })
        if (parameter->isSmoothing())
            return true;

    return false;
}

void Vell5cSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto readControls = [this] {
        // Keeps the last settings and reports no movement while the sound isn't following the
        // parameters.
        if (! isFollowing)
            return false;

        // Asked before updateParameters, which takes the next value of each control and could
        // thereby end the movement that is to be reported.
        const auto moves = isMoving();
        updateParameters();
        return moves;
    };

    steps.run (audio.getNumSamples(), readControls, [&] (int start, int length) {
        // Both buffers refer to existing memory, so nothing is copied. With start 64 and length 32
        // they cover samples 64 to 95 of the audio and of the reduction alike.
        juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        juce::AudioBuffer<float> reduction (reductionDb.getArrayOfWritePointers(), 1, start, length);
        compressor.process (run, reduction, settings);
    });

    feedMeter (audio);
}

MeterSource Vell5cSound::getWantedSource() const noexcept
{
    // The output is shown if the switch is on and alwaysShowsReduction is false; the other three
    // combinations show gain reduction.
    return parameters.meterShowsOutput && ! alwaysShowsReduction ? MeterSource::output : MeterSource::gainReduction;
}

void Vell5cSound::feedMeter (const juce::AudioBuffer<float>& output) noexcept
{
    // Sets the meter up again when the source changes and not on every block, and does so before
    // the first values of the new source arrive.
    if (const auto wanted = getWantedSource(); wanted != meterSource)
    {
        meterSource = wanted;
        setUpMeter (meter, meterSource);
    }

    if (meterSource == MeterSource::output)
        meter.pushBuffer (output);
    else
        meter.pushChannels (reductionDb.getArrayOfReadPointers(), 1, output.getNumSamples());
}

std::unique_ptr<EffectSound> makeSound (Vell5cAudioProcessor& processor)
{
    // The sound borrows the processor's parameters and meter, so the processor must outlive it. In
    // a channel host its meter stays on gain reduction, whatever the switch says.
    return std::make_unique<Vell5cSound> (processor.parameters, processor.meter, processor.isHostedByChannelHost());
}

}
