/*
 * Lays two keys over each other: the open key fills the component, and the power key covers its
 * left end. The power key's lit colour follows the open key's toggle state through onLookChange.
 */
#include "host/Components/buttons/FxButton.h"

#include "host/Components/Describe.h"
#include "host/LookAndFeels/Icons.h"

namespace Vantor::Mirel
{

namespace
{

juce::Colour colourOf (Rack rack)
{
    return rack == Rack::monitor ? HostPalette::monitor : HostPalette::print;
}

juce::Path powerSign()
{
    auto sign = getIconPath (Icon::power);
    // KeyButton draws a sign unscaled, so its size is set here, to 10/14 of the icon's.
    sign.applyTransform (juce::AffineTransform::scale (10.0f / 14.0f));
    return sign;
}

}

FxButton::FxButton (Rack rack)
    : powerButton ({ .sign = powerSign() }),
      openButton ({ .text = "FX", .onColour = colourOf (rack), .leftMargin = 18 }),
      colour (colourOf (rack))
{
    const juce::String name (rack == Rack::monitor ? "Monitor" : "Print");
    describe (powerButton, name + " FX On/Off", "Toggle on/off Vantor Mirel plugins on the " + name + " signal path");
    describe (openButton, "Open " + name + " FX", "Load and modify Vantor Mirel plugins on the " + name + " signal path");

    openButton.onLookChange = [this] { refresh(); };
    // The open key is added first, so that the power key lies above it and gets the clicks at the
    // left end.
    addAndMakeVisible (openButton);
    addAndMakeVisible (powerButton);
    refresh();
}

void FxButton::refresh()
{
    powerButton.setOnColour (openButton.getToggleState() ? colour : colour.interpolatedWith (juce::Colours::white, 0.5f));
}

void FxButton::resized()
{
    powerButton.setBounds (1, 1, 17, 16);
    openButton.setBounds (getLocalBounds());
}

}
