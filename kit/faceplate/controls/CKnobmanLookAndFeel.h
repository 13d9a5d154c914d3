#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The look of every FilmstripSlider, and of the bubble that shows its value. */
class CKnobmanLookAndFeel final : public juce::LookAndFeel_V3
{
public:
    CKnobmanLookAndFeel();

    void drawRotarySlider (juce::Graphics&, int x, int y, int width, int height, float position,
                           float startAngle, float endAngle, juce::Slider&) override;
    juce::Font getSliderPopupFont (juce::Slider&) override;
    int getSliderPopupPlacement (juce::Slider&) override;
};

}
