/*
 * Declares a look-and-feel whose caption placement is fixed at construction, with separate steps
 * for the whole switch and for its lamp box.
 */
#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Draws a switch as a lamp in a well, with its caption. */
class ToggleLNF final : public juce::LookAndFeel_V4
{
public:
    enum class CaptionPlace
    {
        /* The lamp is centred in the button. */
        above,
        /* The lamp sits 4 px from the left edge. */
        beside
    };

    explicit ToggleLNF (CaptionPlace place) : captionIsAbove (place == CaptionPlace::above) {}

    void drawToggleButton (juce::Graphics&, juce::ToggleButton&, bool isHighlighted, bool isDown) override;
    void drawTickBox (juce::Graphics&, juce::Component&, float x, float y, float width, float height,
                      bool isTicked, bool isEnabled, bool isHighlighted, bool isDown) override;

private:
    const bool captionIsAbove;
};

}
