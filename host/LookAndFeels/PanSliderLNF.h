#pragma once

#include "kit/faceplate/ImageScaler.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws a channel's pan slider: the scale, a line from the centre in the slider's track colour, and the cap. */
class PanSliderLNF final : public juce::LookAndFeel_V4
{
public:
    juce::Slider::SliderLayout getSliderLayout (juce::Slider& slider) override { return { .sliderBounds = slider.getLocalBounds() }; }
    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height, float sliderPos, float, float,
                           juce::Slider::SliderStyle, juce::Slider&) override;

private:
    ImageScaler scaler;
};

}
