#include "host/LookAndFeels/TabsLNF.h"

#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

TabsLNF::TabsLNF()
{
    const juce::Colour text (0xff1f1f1f);
    setColour (juce::TextButton::buttonColourId, HostPalette::inactive);
    setColour (juce::TextButton::textColourOffId, text);
    setColour (juce::TextButton::textColourOnId, text);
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
