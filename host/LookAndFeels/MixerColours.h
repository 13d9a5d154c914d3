#pragma once

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

/** The colour that marks the controls of a mixer, counted from 0. Any other number takes the nearest mixer's. */
inline juce::Colour getMixerColour (int mixerIndex) noexcept
{
    return mixerIndex <= 0 ? HostPalette::level : juce::Colour (0xffebc834);
}

}
