#pragma once

#include "effects/compressor/StyleSettings.h"
#include "effects/compressor/editor/ToggleLNF.h"
#include "kit/displays/CompressionVisualizer.h"
#include "kit/editor/ParameterAttachments.h"
#include "kit/widgets/CustomToggleButton.h"
#include "kit/widgets/ModernSlider.h"

namespace Vantor
{

class BrannicAudioProcessor;

/** The compressor's display, and the controls of its gain. */
class CompressorView final : public juce::Component
{
public:
    explicit CompressorView (BrannicAudioProcessor&);
    ~CompressorView() override;

    /** Gives the controls the style's ranges, and hides those of the times that the style keeps to itself. */
    void applyStyle (const StyleSettings&);

    /** Shows the present values. */
    void update() { attachments.update(); }

    void paint (juce::Graphics&) override;
    void resized() override;
    void lookAndFeelChanged() override;

private:
    struct Control;

    void add (const Control&, juce::RangedAudioParameter&);

    CompressionVisualizer compressionDisplay;

    juce::Label thresholdLabel, ratioLabel, kneeLabel, attackLabel, releaseLabel, makeupLabel, dryWetLabel;
    ModernSlider thresholdSlider, ratioSlider, kneeSlider, attackSlider, releaseSlider, makeupSlider, dryWetSlider { true };

    ToggleLNF toggleLNF;
    CustomToggleButton autoGainToggle { TRANS ("Auto") };

    ParameterAttachments attachments;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CompressorView)
};

}
