#pragma once

#include "effects/modern-eq/editor/SoloBandParameter.h"
#include "effects/modern-eq/view/SixBandView.h"
#include "kit/effect/editor/EffectEditor.h"
#include "kit/widgets/Palette.h"

namespace Vantor
{

/** The six-band equaliser's window: binds its view to the plug-in, and adds the presets. */
class SelvaneAudioProcessorEditor final : public EffectEditor
{
public:
    explicit SelvaneAudioProcessorEditor (SelvaneAudioProcessor&);

    void paint (juce::Graphics& g) override { g.fillAll (Palette::background); }
    void resized() override;

private:
    void showValues (bool stateWasReplaced) override;

    SoloBandParameter selectedBand;
    SixBandView view;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SelvaneAudioProcessorEditor)
};

}
