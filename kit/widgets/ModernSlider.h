#pragma once

#include "kit/widgets/HoverState.h"
#include "kit/widgets/ModernSliderLnf.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>

namespace Vantor
{

/** The knob and the fader of the modern windows, as the slider's style says; compact is a short fader with its value
    to the right. The window sets style, range, text box and accent, and attaches a parameter.
*/
class ModernSlider : public juce::Slider
{
public:
    explicit ModernSlider (bool isCompact = false);
    ~ModernSlider() override;

    /** How it draws. Repaint it after a change. */
    ModernSliderLnf& getLnf() noexcept { return *lnf; }

    /** Under the mouse the moving part is lighter, and the value is easy to read. */
    HoverState hover { *this };

    bool hitTest (int x, int y) override;
    void lookAndFeelChanged() override;
    void colourChanged() override { repaint(); }
    void paint (juce::Graphics&) override;
    double getValueFromText (const juce::String&) override;

    // A skew that is not symmetric counts 0.3 more than it says, unless it is 1.
    double proportionOfLengthToValue (double proportion) override;
    double valueToProportionOfLength (double value) override;

private:
    void drawRangeLabels (juce::Graphics&) const;
    void updateValueColour();

    const bool compact;
    const std::unique_ptr<ModernSliderLnf> lnf;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ModernSlider)
};

}
