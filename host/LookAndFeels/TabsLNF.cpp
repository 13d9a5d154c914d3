#include "host/LookAndFeels/TabsLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

TabsLNF::TabsLNF()
{
    setColour (juce::TextButton::buttonColourId, HostPalette::inactive);
    setColour (juce::TextButton::textColourOffId, HostPalette::ink);
    setColour (juce::TextButton::textColourOnId, HostPalette::ink);
}

void TabsLNF::drawButtonBackground (juce::Graphics& g, juce::Button&, const juce::Colour& colour, bool, bool)
{
    g.fillAll (colour);
}

juce::Font TabsLNF::getTextButtonFont (juce::TextButton&, int)
{
    return getRobotoRegularFont (14);
}

}
