#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Rack
{

/** Draws a horizontal slider whose track is coloured from its middle to its handle. */
class PanSliderLnf final : public juce::LookAndFeel_V4
{
public:
    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height, float position, float minPosition,
                           float maxPosition, juce::Slider::SliderStyle, juce::Slider&) override;
};

}
