/*
 * Draws a 2 px frame that brightens while the button is on or pressed; hovering changes nothing.
 */
#include "host/LookAndFeels/FlatButtonLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

void FlatButtonLNF::drawButtonBackground (juce::Graphics& g, juce::Button& button, const juce::Colour&, bool, bool isDown)
{
    g.setColour (button.getToggleState() || isDown ? HostPalette::brightOutline : HostPalette::outline);
    g.drawRect (button.getLocalBounds(), 2);
}

juce::Font FlatButtonLNF::getTextButtonFont (juce::TextButton&, int)
{
    // Size 10 gives a height of 11, whatever the button's height.
    return getRobotoRegularFont (10);
}

}
