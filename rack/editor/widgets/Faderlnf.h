#pragma once

#include "kit/widgets/sliders/ModernSliderLnf.h"

namespace Vantor::Rack
{

/** Draws a Fader: its value, and below it a thin track with a coloured line up to the cap. */
class Faderlnf final : public ModernSliderLnf
{
public:
    Faderlnf();

    /** The image of the fader's cap. It is drawn at half its size, from which the track's margins follow. */
    juce::Image faderCapImage;

    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height, float position, float minPosition,
                           float maxPosition, juce::Slider::SliderStyle, juce::Slider&) override;
    juce::Label* createSliderTextBox (juce::Slider&) override;
    juce::Slider::SliderLayout getSliderLayout (juce::Slider&) override;
};

}
