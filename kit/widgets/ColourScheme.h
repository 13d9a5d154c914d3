#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** 0 is the dark scheme, 1 the light one. All windows of one plug-in in the process share it, and drawing code reads it
    for every colour. Message thread only.
*/
extern int colourScheme;

/** Returns the colour for the current scheme, or green if the scheme number is invalid. */
juce::Colour schemeColour (juce::uint32 dark, juce::uint32 light) noexcept;

/** A colour with a value for each scheme. It converts to the current scheme's value where it is used. */
struct SchemeColour
{
    juce::uint32 dark, light = dark;

    juce::Colour get() const noexcept { return schemeColour (dark, light); }
    operator juce::Colour() const noexcept { return get(); }
};

// The flat colours of the modern windows: the background, recessed areas, and raised or selected parts.
juce::Colour backgroundColourProvider();
juce::Colour panelColourProvider();
juce::Colour frameColourProvider();

}
