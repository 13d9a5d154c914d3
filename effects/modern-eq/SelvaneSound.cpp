#include "effects/modern-eq/SelvaneSound.h"

#include "effects/modern-eq/SelvaneAudioProcessor.h"

namespace Vantor
{

SelvaneSound::SelvaneSound (SelvaneParameters& p, const std::atomic<int>& bandToHear, AnalysisFeed& analysis)
    : parameters (p), soloBand (bandToHear), analysisFeed (analysis)
{
}

void SelvaneSound::prepare (double sampleRate, int, int)
{
    currentSampleRate = sampleRate;
    filters.reset();
}

void SelvaneSound::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto analyser = parameters.analyserType.getNextValue();

    if (analyser == 2.0f)
        analysisFeed.push (audio);

    for (int band = 0; band < SelvaneParameters::numBands; ++band)
    {
        const auto& p = parameters[band];
        const auto type = parameters.isBandActive (band, soloBand) ? parameters.getFilterKind (band) : BiquadType::off;
        const auto frequency = p.frequency.getNextValue(), gain = p.gain.getNextValue(), q = p.q.getNextValue();

        filters.setSection (static_cast<std::size_t> (band), filterSettingsFor (type, currentSampleRate, frequency, gain, q));
    }

    filters.process (audio);

    if (analyser == 3.0f)
        analysisFeed.push (audio);
}

std::unique_ptr<EffectSound> makeSound (SelvaneAudioProcessor& processor)
{
    return std::make_unique<SelvaneSound> (processor.parameters, processor.soloBand, processor.analysisFeed);
}

}
