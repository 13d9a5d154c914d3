#pragma once

#include "kit/widgets/OwnedLookAndFeel.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Draws flat text buttons that can join at their sides. */
class CustomTextButtonlnf : public juce::LookAndFeel_V4
{
public:
    CustomTextButtonlnf();

    void drawButtonBackground (juce::Graphics&, juce::Button&, const juce::Colour&, bool isHighlighted, bool isDown) override;
    juce::Font getTextButtonFont (juce::TextButton&, int buttonHeight) override;
    void drawButtonText (juce::Graphics&, juce::TextButton&, bool isHighlighted, bool isDown) override;
};

/** A flat text button that stays on or off. */
class CustomTextButton : public juce::TextButton
{
public:
    CustomTextButton();

    bool takesRightClicks = false; // otherwise the window's ClickGuard keeps them away
    bool lastClickWasRightButton = false; // set before the listeners are called

    void mouseUp (const juce::MouseEvent&) override;
    void clicked (const juce::ModifierKeys&) override;

private:
    bool isRightRelease = false;
    OwnedLookAndFeel<CustomTextButtonlnf> lnf { *this };

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (CustomTextButton)
};

}
