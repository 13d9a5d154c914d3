/*
 * Adds a caption and a link sign to the monitor rack's keys, and repaints when the number of links
 * changes.
 */
#include "host/Components/buttons/FxMonitor.h"

#include "glue/tree/Identifiers.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/Icons.h"

namespace Vantor::Mirel
{

FxMonitor::FxMonitor (const juce::ValueTree& input)
    : RackIndicator (input, Rack::monitor), linkCount (Id::fxLinkCount, [this] (const auto&) { repaint(); })
{
    linkCount.attachTo (input.getChildWithName (Id::FX));
}

void FxMonitor::paint (juce::Graphics& g)
{
    g.setColour (HostPalette::switchCaption);
    g.setFont (getRobotoRegularFont (9));
    g.drawText ("Monitor", 19, 9, 61, 14, juce::Justification::centredTop, true);

    // Any count but zero lights the sign; the number itself isn't shown.
    g.setColour (linkCount.getValue() ? HostPalette::monitor : juce::Colour (0xff6d6d6d));
    drawIcon (g, Icon::link, { 16.0f, 11.0f, 14.0f, 7.0f });
}

void FxMonitor::resized()
{
    // In a strip 80 px wide, this leaves 52 px for the keys.
    fxButton.setBounds (14, 21, getWidth() - 28, 18);
}

}
