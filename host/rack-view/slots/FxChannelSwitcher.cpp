/*
 * Draws a button for the left or right end, with a letter and a triangle that points outwards.
 * White marks the button that is toggled on, and the tab's colour one that is off.
 */
#include "host/rack-view/slots/FxChannelSwitcher.h"

#include "host/Components/Describe.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/Icons.h"

#include <utility>

namespace Vantor::Mirel
{

FxChannelSwitcher::FxChannelSwitcher (bool isRightEnd) : Button ({}), isRight (isRightEnd)
{
    describe (*this, isRight ? "Right Preamp" : "Left Preamp");
    // Reacts as the mouse goes down, not on its release.
    setTriggeredOnMouseDown (true);
    setWantsKeyboardFocus (false);
}

void FxChannelSwitcher::setTabColour (juce::Colour colour)
{
    if (std::exchange (tabColour, colour) != colour)
        repaint();
}

void FxChannelSwitcher::paintButton (juce::Graphics& g, bool, bool)
{
    g.fillAll (juce::Colour (0x50000000));
    g.setColour (getToggleState() ? juce::Colours::white : tabColour);
    g.setFont (getRobotoRegularFont (14));
    // The two ends mirror each other: the letter starts at x 13, after the left triangle, or at 0,
    // before the right one.
    g.drawText (isRight ? "R" : "L", isRight ? 0 : 13, 0, 18, getHeight(), juce::Justification::centred);
    drawIcon (g, isRight ? Icon::rightTriangle : Icon::leftTriangle, { isRight ? 17.0f : 4.0f, 4.0f, 9.0f, 12.0f });
}

}
