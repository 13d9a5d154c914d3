/*
 * Filters the audio in place with the six bands and feeds the analyser. Each block takes the
 * parameters' next values, turns them into one filter section per band, and then runs the whole
 * chain. The analyser gets the block before or after the filters, depending on its type.
 */
#include "effects/modern-eq/SelvaneSound.h"

#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "kit/dsp/filters/EqualiserSettings.h"

namespace Vantor
{

SelvaneSound::SelvaneSound (EqParameterHandles& p, const std::atomic<int>& bandToHear, AnalysisFeed& analysis)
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
    // Of the values in the analyser's menu, 2 stands for Pre and 3 for Post; with any other value
    // neither push happens.
    const auto analyser = parameters.analyserType.getNextValue();

    if (analyser == 2.0f)
        analysisFeed.pushAnalyserBlock (audio);

    // The solo switch and the band are read once here, so all six sections of a block agree even
    // if another thread changes the band meanwhile.
    EqualiserSettings settings { .isSolo = parameters.solo, .selectedBand = soloBand };

    // While isFollowing is false the loop is skipped: the sections keep their last settings, and
    // the audio still passes through them below.
    for (std::size_t band = 0; isFollowing && band < parameters.bands.size(); ++band)
    {
        const auto& p = parameters.bands[band];
        settings.bands[band] = { .firstType = sixBandTypes[band],
                                 .isOn = p.isOn,
                                 .hasOtherType = p.hasOtherType,
                                 .frequencyHz = p.frequency.getNextValue(),
                                 .gainDb = p.gain.getNextValue(),
                                 .q = p.q.getNextValue() };
        filters.setSection (band, settings.getFilterSettings (static_cast<int> (band), currentSampleRate));
    }

    filters.process (audio);

    // The buffer now holds the filtered sound, so the same call as above shows the output.
    if (analyser == 3.0f)
        analysisFeed.pushAnalyserBlock (audio);
}

// The sound keeps references to the processor's members, so it must not outlive the processor.
std::unique_ptr<EffectSound> makeSound (SelvaneAudioProcessor& processor)
{
    return std::make_unique<SelvaneSound> (processor.parameters, processor.soloBand, processor.analysisFeed);
}

}
