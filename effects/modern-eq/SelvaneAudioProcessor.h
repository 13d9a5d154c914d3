#pragma once

#include "effects/modern-eq/EqParameterHandles.h"
#include "kit/dsp/feeds/AnalysisFeed.h"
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

    juce::AudioProcessorEditor* createEditor() override;

    /** Loading a preset keeps the selected band. */
    bool loadPreset (const void* data, std::size_t size) override;

    /** The band that solo lets through; setting it writes the parameter too. */
    int getSelectedBand() const noexcept { return soloBand; }
    void setSelectedBand (int band);

    EqParameterHandles parameters { parameterState };

    // The window reads this feed in its timer.
    AnalysisFeed analysisFeed;

    bool displayRange18dB = true; // kept for the next window; message thread

    /** The band that solo lets through. It follows the selected one, but a new instance begins with the last. */
    std::atomic<int> soloBand { EqParameterHandles::numBands - 1 };

private:
    void parameterChanged (const juce::String& id, float value) override;
    juce::ValueTree copyState() override;
    void completeState (juce::ValueTree&) override;
    void stateRestored() override;
};

}
