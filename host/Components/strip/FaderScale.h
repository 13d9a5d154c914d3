#pragma once

#include <juce_core/juce_core.h>

/** The scale of a mixer channel's fader. Positions run from 0 at the bottom to 1 at the top. */
namespace Vantor::Mirel
{

inline constexpr double minVolumeDb = -60.0, maxVolumeDb = 6.0;

/** What lies outside the scale stands at its nearest end, and what is no number at the bottom. */
double faderPositionFromVolume (double volumeDb) noexcept;
double volumeFromFaderPosition (double position) noexcept;

/** With one decimal place. The bottom of the scale reads as minus infinity. */
juce::String formatVolumeText (double volumeDb);

}
