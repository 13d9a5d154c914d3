#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** The arc around a strip's gain knob, from the start of its sweep to its value. */
class ChannelKnobRotaryLNF final : public juce::LookAndFeel_V4
{
public:
    void drawRotarySlider (juce::Graphics&, int x, int y, int width, int height, float position, float startAngle,
                           float endAngle, juce::Slider&) override;
};

}
