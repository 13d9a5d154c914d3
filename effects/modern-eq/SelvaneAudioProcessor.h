#pragma once

#include "effects/modern-eq/SelvaneCurves.h"
#include "effects/modern-eq/SelvaneParameters.h"
#include "kit/dsp/AnalysisFeed.h"
#include "kit/effect/EffectProcessor.h"

#include <atomic>

namespace Vantor
{

/** The six-band equaliser as a plug-in. */
class SelvaneAudioProcessor final : public EffectProcessor,
                                    private juce::AudioProcessorValueTreeState::Listener
{
public:
    SelvaneAudioProcessor (EffectBuild, SoundMaker<SelvaneAudioProcessor>);
    ~SelvaneAudioProcessor() override;

    /** The curves as they sound now; true when one has changed. Message thread. */
    bool updateCurves() { return curves.update (getSampleRate() > 0.0 ? getSampleRate() : 44100.0, soloBand); }

    SelvaneParameters parameters { parameterState };

    // What the window shows. It reads the feed in its timer.
    AnalysisFeed analysisFeed;
    SelvaneCurves curves { parameters };

    /** The band that solo lets through. It follows the selected one, but a new instance begins with the last. */
    std::atomic<int> soloBand { SelvaneParameters::numBands - 1 };

private:
    void parameterChanged (const juce::String& id, float value) override;
    void stateRestored() override;
};

}
