#pragma once

#include "effects/modern-eq/view/SixBandView.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "rack/editor/FXEditor.h"

namespace Vantor::Rack
{

class EqAudioProcessor;

/** The editor of the rack's six-band equaliser: the plug-in's view, and two buttons for how Q follows the gain. */
class EqAudioProcessorEditor final : public FXEditor
{
public:
    explicit EqAudioProcessorEditor (EqAudioProcessor&);

private:
    void showValues (bool stateWasReplaced) override;
    void addQModeButton (juce::Button&, juce::Rectangle<int> area, int voicing);
    void updateQModeButtons();

    /** The caption above these two buttons. */
    struct QModeCaption final : juce::Component
    {
        void paint (juce::Graphics&) override;
    };

    EqAudioProcessor& eqProcessor;
    bool isRangeNarrow = true;

    SixBandView view;
    QModeCaption qModeCaption;
    CustomDrawableButton proportionalQButton, constantQButton;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EqAudioProcessorEditor)
};

}
