/*
 * Copies the parameters into the compressor's settings and runs it on the audio in place.
 * Side-chain and output values are read once for each block, gain values once for each run within
 * it. While isFollowing is false nothing is read, and the compressor goes on with the settings it
 * had last.
 */
#include "effects/compressor/CompressorSound.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "kit/dsp/filters/EqualiserSettings.h"

namespace Vantor
{

CompressorSound::CompressorSound (BrannicParameters& p, LevelFeed& levels, AnalysisFeed& analysis)
    : parameters (p), compressor (&levels, &analysis)
{
}

void CompressorSound::prepare (double sampleRate, int maximumBlockSize, int numChannels)
{
    // The side-chain's filter settings are worked out for this rate.
    currentSampleRate = sampleRate;
    compressor.prepare (sampleRate, maximumBlockSize, numChannels);
}

void CompressorSound::readSideChain() noexcept
{
    auto& p = parameters;

    settings.analyses = CompressorSettings::analysesFor (p.analyserType.getNextValue());
    settings.listensToSideChain = p.sideChainListen;

    EqualiserSettings equaliser { .isSolo = p.solo, .selectedBand = static_cast<int> (p.selectedBand.get()) };
    // For the high-pass, gainDb carries the slope, 6 or 12 dB per octave. A band's values are read
    // even while it is off, so that its ramps don't stand still.
    equaliser.bands[0] = { .firstType = BiquadType::highPass,
                           .isOn = p.highPassIsOn,
                           .frequencyHz = p.highPassFrequency.getNextValue(),
                           .gainDb = p.highPassSlope.getNextValue(),
                           .q = p.highPassQ.getNextValue() };
    equaliser.bands[1] = { .firstType = BiquadType::highShelf,
                           .isOn = p.filterIsOn,
                           .hasOtherType = p.filterIsPeak,
                           .frequencyHz = p.filterFrequency.getNextValue(),
                           .gainDb = p.filterGain.getNextValue(),
                           .q = p.filterQ.getNextValue() };

    settings.sideChainFilters = { equaliser.getFilterSettings (0, currentSampleRate),
                                  equaliser.getFilterSettings (1, currentSampleRate) };
}

void CompressorSound::readOutput() noexcept
{
    auto& p = parameters;
    // Output values are taken at their targets, without a ramp. A mix of 25 % becomes 0.25.
    settings.makeupDb = p.makeupGain.getTargetValue();

    if (p.autoGain)
        settings.makeupDb += autoGainDb (p.threshold.getTargetValue(), p.ratio.getTargetValue());

    settings.mix = p.mix.getTargetValue() / 100.0f;
}

void CompressorSound::readGain() noexcept
{
    auto& p = parameters;
    auto& gain = settings.gain;
    gain.attackMs = p.attack.getNextValue();
    gain.releaseMs = p.release.getNextValue();
    gain.thresholdDb = p.threshold.getNextValue();
    gain.ratio = p.ratio.getNextValue();
    gain.holdMs = p.releaseHold.getNextValue();
    gain.maximumReleaseSlope = p.maximumReleaseSlope.getNextValue();
    gain.knee = p.knee.getNextValue();

    // Replaces the value only after it has been read. Skipping the read would leave its ramp
    // unfinished, and isGainMoving() would stay true. 200 is 40 times the most the parameter
    // allows.
    if (! p.limitsReleaseSlope)
        gain.maximumReleaseSlope = 200.0f;
}

bool CompressorSound::isGainMoving() noexcept
{
    auto& p = parameters;

    // These have to be the parameters that readGain() advances: a ramp that nobody advances would
    // keep process() at single samples.
    for (auto* parameter : { &p.attack, &p.release, &p.threshold, &p.ratio, &p.releaseHold, &p.maximumReleaseSlope, &p.knee })
        if (parameter->isSmoothing())
            return true;

    return false;
}

void CompressorSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    if (isFollowing)
    {
        readSideChain();
        readOutput();
    }

    // While a gain parameter is ramping, the audio is processed one sample at a time.
    for (int start = 0, length = 0; start < audio.getNumSamples(); start += length)
    {
        // If the longest ramp has 100 steps left in a block of 512, there are 100 runs of one
        // sample and then one of 412.
        length = isFollowing && isGainMoving() ? 1 : audio.getNumSamples() - start;

        if (isFollowing)
            readGain();

        juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        compressor.process (run, settings);
    }
}

// The sound refers to the processor's own parameters and feeds, so it can't be used once the
// processor has gone.
std::unique_ptr<EffectSound> makeSound (BrannicAudioProcessor& processor)
{
    return std::make_unique<CompressorSound> (processor.parameters, processor.levelFeed, processor.analysisFeed);
}

}
