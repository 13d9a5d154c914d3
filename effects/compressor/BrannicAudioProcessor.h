#pragma once

#include "effects/compressor/BrannicParameters.h"
#include "effects/compressor/view/StyleTimes.h"
#include "kit/dsp/CompStaticChar.h"
#include "kit/dsp/feeds/AnalysisFeed.h"
#include "kit/dsp/feeds/LevelFeed.h"
#include "kit/effect/EffectProcessor.h"

namespace Vantor
{

/** The modern compressor as a plug-in. */
class BrannicAudioProcessor final : public EffectProcessor,
                                    public CompStaticChar,
                                    private juce::AudioProcessorValueTreeState::Listener
{
public:
    BrannicAudioProcessor (EffectBuild, SoundMaker<BrannicAudioProcessor>);
    ~BrannicAudioProcessor() override;

    /** The static curve with the parameters as they are now. */
    float computeOutputLevel (float inputDb) const override;

    juce::AudioProcessorEditor* createEditor() override;

    /** The window calls this when it opens and closes, so that the interface only sends meter data while it is shown. */
    void setEditorShowing (bool isShowing);

    /** The Print build shows what the interface's compressor does. */
    void meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings) override;

    BrannicParameters parameters { parameterState };
    StyleTimes styleTimes;

    // The window reads these feeds in its timer.
    LevelFeed levelFeed;
    AnalysisFeed analysisFeed;

    /** The gain reduction that the interface last reported to a Print build since its window opened. Message thread. */
    float reportedReductionDb = 0.0f;

    // These view settings are kept for the next window. Message thread.
    int historyChoice = 0; // time span of the history: 0 to 2
    bool showSideChain = false;
    bool narrowDisplayRange = true; // the equaliser's graph spans ±18 dB, not ±24 dB

private:
    void parameterChanged (const juce::String& id, float value) override;
    void stateRestored() override;
};

}
