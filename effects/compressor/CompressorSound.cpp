#include "effects/compressor/CompressorSound.h"

#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/SideChainEq.h"

namespace Vantor
{

CompressorSound::CompressorSound (BrannicParameters& p, LevelFeed& levels, AnalysisFeed& analysis)
    : parameters (p), compressor (&levels, &analysis)
{
}

void CompressorSound::prepare (double sampleRate, int maximumBlockSize, int numChannels)
{
    currentSampleRate = sampleRate;
    compressor.prepare (sampleRate, maximumBlockSize, numChannels);
}

void CompressorSound::readSideChain() noexcept
{
    auto& p = parameters;

    settings.analyses = CompressorSettings::analysesFor (p.analyserType.getNextValue());
    settings.listensToSideChain = p.sideChainListen;

    const auto readBand = [&] (int band, auto& frequency, auto& gain, auto& q) {
        const auto type = SideChainEq::isBandActive (p, band) ? SideChainEq::getBandType (p, band) : BiquadType::off;
        const auto hz = frequency.getNextValue(), db = gain.getNextValue();
        settings.sideChainFilters[static_cast<std::size_t> (band)] = filterSettingsFor (type, currentSampleRate, hz, db, q.getNextValue());
    };

    readBand (0, p.highPassFrequency, p.highPassSlope, p.highPassQ);
    readBand (1, p.filterFrequency, p.filterGain, p.filterQ);
}

void CompressorSound::readOutput() noexcept
{
    auto& p = parameters;
    settings.makeupDb = p.makeupGain.getNextValue();

    if (p.autoGain)
        settings.makeupDb += autoGainDb (p.threshold.getTargetValue(), p.ratio.getTargetValue());

    settings.mix = p.mix.getNextValue() / 100.0f;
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

    if (! p.limitsReleaseSlope)
        gain.maximumReleaseSlope = 200.0f;
}

bool CompressorSound::isGainMoving() noexcept
{
    auto& p = parameters;

    for (auto* parameter : { &p.attack, &p.release, &p.threshold, &p.ratio, &p.releaseHold, &p.maximumReleaseSlope, &p.knee })
        if (parameter->isSmoothing())
            return true;

    return false;
}

void CompressorSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    // These move one step in a block.
    readSideChain();
    readOutput();

    // While a control is moving, every sample has values of its own.
    for (int start = 0, length = 0; start < audio.getNumSamples(); start += length)
    {
        length = isGainMoving() ? 1 : audio.getNumSamples() - start;
        readGain();

        juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        compressor.process (run, settings);
    }
}

std::unique_ptr<EffectSound> makeSound (BrannicAudioProcessor& processor)
{
    return std::make_unique<CompressorSound> (processor.parameters, processor.levelFeed, processor.analysisFeed);
}

}
