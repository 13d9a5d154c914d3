/*
 * Holds the scheme number and picks one of two colour values by it at each call. A juce::Colour
 * obtained earlier doesn't follow a later change, so callers must ask again.
 */
#include "kit/widgets/ColourScheme.h"

#include "kit/widgets/Palette.h"

namespace Vantor
{

int colourScheme = 0;

juce::Colour schemeColour (juce::uint32 dark, juce::uint32 light) noexcept
{
    constexpr juce::uint32 noSuchScheme = 0xff008000;
    return juce::Colour (colourScheme == 0 ? dark : colourScheme == 1 ? light
                                                                      : noSuchScheme);
}

juce::Colour backgroundColourProvider()
{
    return Palette::background;
}

juce::Colour panelColourProvider()
{
    return Palette::panel;
}

juce::Colour frameColourProvider()
{
    return Palette::frame;
}

}
