#pragma once

#include "effects/compressor/editor/CompressorView.h"
#include "effects/compressor/editor/SideChainEqEditor.h"
#include "kit/editor/EffectEditor.h"

namespace Vantor
{

/** The compressor's window: one of its two views, and on the right what both need. */
class BrannicAudioProcessorEditor final : public EffectEditor
{
public:
    explicit BrannicAudioProcessorEditor (BrannicAudioProcessor&);
    ~BrannicAudioProcessorEditor() override;

    void paint (juce::Graphics&) override;
    void resized() override;
    void lookAndFeelChanged() override;

private:
    void showValues (bool stateWasReplaced) override;
    void applyStyle (int style);
    void showSideChain (bool shouldShow);

    BrannicAudioProcessor& brannic;

    CompressorView compressorView;
    SideChainEqEditor sideChainEditor;

    juce::Label styleLabel, viewLabel;
    Dropdown styleComboBox;
    CustomDrawableButton compressorViewButton, sideChainViewButton;

    ParameterAttachments attachments;
    int shownStyle = -1;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BrannicAudioProcessorEditor)
};

}
