/*
 * Paints a switch with a fixed 16 px box and a dot, whose colour alone tells on from off.
 */
#include "host/Components/buttons/ToggleText.h"

#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

ToggleText::ToggleText (const juce::String& caption) : ToggleButton (caption)
{
    describe (*this, caption);
    setColour (tickColourId, juce::Colour (0xff22cdc2));
    setColour (tickDisabledColourId, juce::Colour (0xff202023));
    setWantsKeyboardFocus (false);
}

void ToggleText::paintButton (juce::Graphics& g, bool, bool)
{
    g.setColour (juce::Colour (0xff3f3f43));
    g.fillRoundedRectangle (0.0f, 0.0f, 16.0f, 16.0f, 1.0f);
    // The "disabled" tick colour stands for off here; a disabled switch looks like an enabled one.
    g.setColour (findColour (getToggleState() ? tickColourId : tickDisabledColourId));
    g.fillEllipse (5.0f, 5.0f, 6.0f, 6.0f);

    g.setColour (HostPalette::brightOutline);
    g.setFont (getRobotoRegularFont (11));
    // The text starts 5 px after a square of the switch's height, so at 21 px if that is 16.
    g.drawFittedText (getButtonText(), getLocalBounds().withTrimmedLeft (getHeight() + 5), juce::Justification::centredLeft, 1);
}

}
