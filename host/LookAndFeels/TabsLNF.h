#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Mirel
{

/** Draws text buttons as tabs: grey, or when on in their own colours (buttonOnColourId, textColourOnId). */
class TabsLNF final : public juce::LookAndFeel_V4
{
public:
    TabsLNF();

    void drawButtonBackground (juce::Graphics&, juce::Button&, const juce::Colour&, bool isHighlighted, bool isDown) override;
    juce::Font getTextButtonFont (juce::TextButton&, int buttonHeight) override;
};

}
