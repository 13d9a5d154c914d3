#pragma once

#include "kit/widgets/ColourScheme.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** A flat button with an image, a caption or both, which draws its states itself. */
class CustomDrawableButton : public juce::DrawableButton
{
public:
    enum class Mode
    {
        picture, // darker under the mouse and when pressed
        contrastPicture, // contrasts with the scheme's background when pressed
        tab, // one of a group of tabs, each on or off
        text // with an outline under the mouse
    };

    /** The opacity of the black overlay on the button's image in each state. A negative value gives a white overlay. */
    struct Shades
    {
        float normal, over, down;
    };

    /** All areas are in the button's coordinates. A flat side joins a neighbour and is five px longer. */
    struct Design
    {
        juce::Image offImage, onImage;
        juce::Rectangle<float> imageArea, shapeArea; // no image is drawn if its area has no height
        juce::String text;
        juce::Rectangle<float> textArea;
        juce::Colour (*offColour)() = backgroundColourProvider;
        juce::Colour (*onColour)() = offColour;
        Mode mode = Mode::picture;
        bool flatSide = false, flatSideIsRight = false;
        Shades shades { .normal = 0.0f, .over = 0.3f, .down = 0.5f };
    };

    explicit CustomDrawableButton (Design);

    void setImages (const juce::Image& newOffImage, const juce::Image& newOnImage);

    /** Draws all states anew, as is needed after the colour scheme has changed. */
    void createDrawable();
    void lookAndFeelChanged() override { createDrawable(); }

private:
    std::unique_ptr<juce::DrawableComposite> createState (juce::Colour, const juce::Image&, float shade) const;
    std::unique_ptr<juce::DrawableComposite> createCaptionedState (juce::Colour, const juce::Image&, float shade, juce::Colour captionColour) const;

    Design design;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CustomDrawableButton)
};

}
