#pragma once

#include "effects/compressor/view/ModernSliderWithDynamicDefaultValue.h"
#include "effects/compressor/view/StyleSettings.h"
#include "kit/displays/CompressionVisualizer.h"
#include "kit/editor/ModernControls.h"
#include "kit/widgets/Dropdown.h"
#include "kit/widgets/buttons/CustomDrawableButton.h"
#include "kit/widgets/buttons/LampToggle.h"

#include <functional>

namespace Vantor
{

/** The compressor as plug-in and rack show it: the display with the controls of its gain, or in their place the view of
    the side chain; on the right the title, the style and the choice between the two. Its owner adds the preset box.
*/
class CompressorView final : public juce::Component
{
public:
    struct Parameters
    {
        BindableParameter& threshold;
        BindableParameter& ratio;
        BindableParameter& knee;
        BindableParameter& attack;
        BindableParameter& release;
        BindableParameter& makeupGain;
        BindableParameter& autoGain;
        BindableParameter& mix;
        BindableParameter& style;
    };

    /** The details in which the rack's view differs. The defaults are the plug-in's. */
    struct Design
    {
        juce::Rectangle<int> viewLabelArea { 662, 450, 50, 12 };
        juce::Justification viewLabelJustification = juce::Justification::centred;
        bool reversesGradients = false; // reverses the display's gradients
        bool hasPlainStyleBox = false; // the style box uses the same typeface as the other boxes
        bool hasWholeMixSteps = false;
    };

    CompressorView (const Parameters&, LevelFeed&, const CompStaticChar&, int& historyChoice, juce::Component& sideChainView,
                    const Design&);

    /** Gives the controls the style's ranges, and hides the controls of times that the style locks. */
    void showStyle (const StyleSettings&);

    void showSideChain (bool shouldShow);

    /** Called after the user has switched between the two views. */
    std::function<void (bool showsSideChain)> onViewChosen;

    /** Shows the gain reduction of a compressor that runs on an interface. */
    void showReportedReduction (float reductionDb) { compressionDisplay.showReportedReduction (reductionDb); }

    /** Shows the present values. */
    void update();

    void paint (juce::Graphics&) override;
    void resized() override;

private:
    void addGainControls (const Parameters&, const Design&);
    void addViewButton (juce::Button&, juce::Rectangle<int> area, bool isForSideChain);

    juce::Component gainView;
    juce::Component& sideChainView;

    CompressionVisualizer compressionDisplay;
    ModernSlider thresholdSlider, ratioSlider, kneeSlider, attackSlider, makeupSlider;
    ModernSlider dryWetSlider { ModernSlider::Size::compact };
    ModernSliderWithDynamicDefaultValue releaseSlider;
    LampToggle autoGainToggle { Palette::gain };

    Dropdown styleComboBox;
    CustomDrawableButton compressorViewButton, sideChainViewButton;
    Caption viewLabel { TRANS ("View"), 12.0f };

    ModernControls gainControls { gainView }, controls { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CompressorView)
};

}
