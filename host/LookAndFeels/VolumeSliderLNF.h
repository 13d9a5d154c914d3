#pragma once

#include "host/LookAndFeels/FaderCap.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws a channel's fader: a thin track, lit up to the cap in the slider's track colour. */
class VolumeSliderLNF final : public juce::LookAndFeel_V4
{
public:
    explicit VolumeSliderLNF (bool isStereo) : cap (isStereo) {}

    juce::Slider::SliderLayout getSliderLayout (juce::Slider&) override;
    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height, float sliderPos, float, float,
                           juce::Slider::SliderStyle, juce::Slider&) override;

private:
    FaderCap cap;
};

}
