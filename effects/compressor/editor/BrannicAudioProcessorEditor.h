/*
 * Declares the editor window, which owns the two views and refers to the processor that holds
 * their data, so the processor has to outlive it.
 */
#pragma once

#include "effects/compressor/view/CompressorView.h"
#include "effects/compressor/view/SideChainView.h"
#include "kit/effect/editor/EffectEditor.h"

namespace Vantor
{

class BrannicAudioProcessor;

/** The compressor's window: binds its view to the plug-in, and adds the presets. */
class BrannicAudioProcessorEditor final : public EffectEditor
{
public:
    explicit BrannicAudioProcessorEditor (BrannicAudioProcessor&);
    ~BrannicAudioProcessorEditor() override;

    void paint (juce::Graphics& g) override { g.fillAll (Palette::background); }
    void resized() override;

private:
    void showValues (bool stateWasReplaced) override;
    void applyStyle (int style);

    BrannicAudioProcessor& brannic;

    /* Must stay after brannic and before compressorView: members are constructed in this order,
       and each one's constructor uses those above it. */
    SideChainView sideChainView;
    CompressorView compressorView;
    /* -1 matches no style, so the first style always counts as new. */
    int shownStyle = -1;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BrannicAudioProcessorEditor)
};

}
