#pragma once

#include "kit/widgets/HoverState.h"
#include "kit/widgets/OwnedLookAndFeel.h"
#include "kit/widgets/sliders/ModernSliderLnf.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The knob and the fader of the modern windows, depending on the slider's style. ModernControls sets it up. */
class ModernSlider : public juce::Slider
{
public:
    enum class Size
    {
        normal,
        compact // a short fader with its value to the right
    };

    ModernSlider() : ModernSlider (Size::normal) {}
    explicit ModernSlider (Size);

    void setLook (const ModernSliderLnf::Settings&);
    void setHouseStyle (const ModernSliderLnf::HouseStyle&);
    void setAccentColour (SchemeColour);

    /** While the mouse is over the slider, its moving part is lighter and its value has more contrast. */
    HoverState hover { *this };

    bool hitTest (int x, int y) override;
    void lookAndFeelChanged() override;
    void colourChanged() override { repaint(); }
    void paint (juce::Graphics&) override;
    double getValueFromText (const juce::String&) override;

    // These add 0.3 to an asymmetric skew factor, unless the factor is 1.
    double proportionOfLengthToValue (double proportion) override;
    double valueToProportionOfLength (double value) override;

private:
    void drawRangeLabels (juce::Graphics&) const;
    void updateValueColour();

    const bool compact;
    OwnedLookAndFeel<ModernSliderLnf> lnf;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModernSlider)
};

}
