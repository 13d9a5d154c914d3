/*
 * Draws a text button as a raised key through drawKey(), with a black caption centred on it.
 */
#include "host/LookAndFeels/PreampButtonLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "host/LookAndFeels/Icons.h"

namespace Vantor::Mirel
{

void PreampButtonLNF::drawButtonBackground (juce::Graphics& g, juce::Button& button, const juce::Colour&, bool isHighlighted, bool isDown)
{
    const auto offColour = isHighlighted ? HostPalette::keyHover : HostPalette::key;
    // Being on or pressed takes precedence over hovering, so a lit key doesn't change under the
    // mouse.
    drawKey (g, button.getLocalBounds().toFloat(), button.getToggleState() || isDown ? HostPalette::preamp : offColour);
}

void PreampButtonLNF::drawButtonText (juce::Graphics& g, juce::TextButton& button, bool, bool)
{
    g.setColour (juce::Colours::black);
    // Size 9 gives a height of 10, whatever the key's height.
    g.setFont (getRobotoRegularFont (9));
    g.drawFittedText (button.getButtonText(), button.getLocalBounds(), juce::Justification::centred, 1);
}

}
