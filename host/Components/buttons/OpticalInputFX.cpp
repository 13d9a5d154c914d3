/*
 * Draws the print rack's caption and a dividing line, and places the keys by the component's
 * bottom edge.
 */
#include "host/Components/buttons/OpticalInputFX.h"

#include "host/LookAndFeels/Fonts.h"

namespace Vantor::Mirel
{

void OpticalInputFX::paint (juce::Graphics& g)
{
    g.setColour (HostPalette::switchCaption);
    g.setFont (getRobotoRegularFont (9));
    // The caption's position is taken from the keys, so it moves with them.
    g.drawText ("Print", 0, fxButton.getY() - 15, getWidth(), 14, juce::Justification::centred, true);

    g.setColour (juce::Colours::black);
    g.fillRect (getLocalBounds().withHeight (1).toFloat());
}

void OpticalInputFX::resized()
{
    fxButton.setBounds (14, getHeight() - 86, 52, 18);
}

}
