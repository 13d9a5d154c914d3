#pragma once

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

/** Returns the colour that marks a mixer's controls. Indices begin at 0; an invalid one gets the nearest mixer's colour. */
inline juce::Colour getMixerColour (int mixerIndex) noexcept
{
    return mixerIndex <= 0 ? HostPalette::level : juce::Colour (0xffebc834);
}

}
