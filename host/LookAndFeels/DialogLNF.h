/*
 * Declares a look in which drawToggleButton() hands the box to drawTickBox() and draws the caption
 * itself.
 */
#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws the buttons and the tick box of a DialogComponent. */
class DialogLNF final : public juce::LookAndFeel_V4
{
public:
    /* The background colour passed in shows only while the button isn't pressed. */
    void drawButtonBackground (juce::Graphics&, juce::Button&, const juce::Colour&, bool isHighlighted, bool isDown) override;
    juce::Font getTextButtonFont (juce::TextButton&, int buttonHeight) override;
    void drawToggleButton (juce::Graphics&, juce::ToggleButton&, bool isHighlighted, bool isDown) override;
    /* Ignores the last three flags; the tick's colour comes from the component. */
    void drawTickBox (juce::Graphics&, juce::Component&, float x, float y, float width, float height, bool isTicked,
                      bool isEnabled, bool isHighlighted, bool isDown) override;
};

}
