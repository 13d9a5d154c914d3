#pragma once

#include "kit/widgets/ColourScheme.h"

#include <juce_gui_basics/juce_gui_basics.h>

#include <optional>

namespace Vantor
{

/** Draws a ModernSlider: a round knob, or a fader with a thumb. */
class ModernSliderLnf : public juce::LookAndFeel_V4
{
public:
    struct Settings
    {
        SchemeColour accentColour { .dark = 0xffffff00 }; // colour of the arc or bar that shows the value
        bool drawsFromCentre = true; // a knob's arc begins at the middle of the range
        bool plainFace = false; // a knob without the ring on its face
        float valueHeight = 13.0f; // font height of the value
        std::optional<SchemeColour> valueColour; // if unset, the text colour, with full contrast under the mouse
        float valueWidth = 50.0f; // width of the value box in a knob's centre
    };

    /** What all sliders of one product have in common. */
    struct HouseStyle
    {
        float ringRadius = 36.8f; // the outer edge of a knob's value ring, in a knob of 120 × 120
        bool compactValueDrags = false; // dragging on its number moves a compact slider too, as it does a knob
    };

    Settings settings;
    HouseStyle houseStyle;

    /** Takes the colours of the present scheme. */
    void updateColours();

    /** A knob is drawn in a square of 120 × 120 units, in which the slider area is 90 units wide. */
    static juce::AffineTransform knobTransform (float sliderAreaWidth) { return juce::AffineTransform::scale (sliderAreaWidth / 90.0f); }

    void drawRotarySlider (juce::Graphics&, int x, int y, int width, int height, float position, float startAngle, float endAngle, juce::Slider&) override;
    void drawLinearSlider (juce::Graphics&, int x, int y, int width, int height,
                           float position, float minPosition, float maxPosition, juce::Slider::SliderStyle, juce::Slider&) override;
    juce::Label* createSliderTextBox (juce::Slider&) override;
    juce::Slider::SliderLayout getSliderLayout (juce::Slider&) override;

protected:
    /** The track colour is all that differs between the fader styles. */
    virtual juce::Colour trackColour (const juce::Slider&) const;
};

/** Draws a short horizontal fader with its value to the right. */
class CompactModernSliderLnf final : public ModernSliderLnf
{
public:
    juce::Label* createSliderTextBox (juce::Slider&) override;
    juce::Slider::SliderLayout getSliderLayout (juce::Slider&) override;

protected:
    juce::Colour trackColour (const juce::Slider&) const override;
};

}
