#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** 0 is the dark scheme, 1 the light one. All windows of one plug-in in the process share it, and whatever draws
    asks it for every colour. Message thread only.
*/
extern int colourScheme;

/** The colour of the present scheme; green when there is no such scheme. */
juce::Colour schemeColour (juce::uint32 dark, juce::uint32 light) noexcept;

/** A colour with its value in each scheme. It becomes that of the present scheme where it is used. */
struct SchemeColour
{
    juce::uint32 dark, light = dark;

    juce::Colour get() const noexcept { return schemeColour (dark, light); }
    operator juce::Colour() const noexcept { return get(); }
};

// Flat parts of the modern windows: their ground, wells in it, and what is raised or chosen.
juce::Colour backgroundColourProvider();
juce::Colour panelColourProvider();
juce::Colour frameColourProvider();

/** Keeps the keyboard's focus away from all that lies in a component, so that keys go on to the workstation. */
void clearDescendantFlag (juce::Component&);

}
