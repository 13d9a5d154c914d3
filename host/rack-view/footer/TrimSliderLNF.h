#pragma once

#include "host/LookAndFeels/FaderCap.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws a TrimControl's slider, short and with a small fader cap. */
class TrimSliderLNF final : public juce::LookAndFeel_V4
{
public:
    static constexpr int capWidth = 12, capHeight = 17;

    juce::Slider::SliderLayout getSliderLayout (juce::Slider&) override;
    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height, float position, float, float,
                           juce::Slider::SliderStyle, juce::Slider&) override;

private:
    FaderCap cap { false };
};

}
