#pragma once

#include "kit/widgets/Palette.h"

/** The colours that only the rack has; all others are in the kit's Palette. */
namespace Vantor::Rack::RackPalette
{

inline constexpr SchemeColour window = Palette::recess;
inline constexpr SchemeColour groove { .dark = 0xff000000, .light = 0xff777e85 }; // faders' tracks, meters' outlines
inline constexpr SchemeColour tab { .dark = 0xff9595a3, .light = 0xffd6d9db };
inline constexpr SchemeColour footerText { .dark = 0xff787878 };

/** Returns the window's colour, for the designs of a CustomDrawableButton. */
inline juce::Colour windowColourProvider()
{
    return window;
}

}
