#pragma once

#include <juce_core/juce_core.h>

/** The scale of a mixer channel's fader. Positions run from 0 at the bottom to 1 at the top. */
namespace Vantor::Mirel
{

inline constexpr double minVolumeDb = -60.0, maxVolumeDb = 6.0;

/** Volumes outside the scale are at its nearest end, and NaN is at the bottom. */
double faderPositionFromVolume (double volumeDb) noexcept;
double volumeFromFaderPosition (double position) noexcept;

/** Formats a volume with one decimal place, and the bottom of the scale as minus infinity. */
juce::String formatVolumeText (double volumeDb);

}
