#pragma once

#include "kit/faceplate/Dial.h"

/** The knobs of the two vintage preamps. The artwork program draws their frames from these. */
namespace Vantor::Mirel::PreampDials
{

inline constexpr Dial vt66 { .strip = "vt66", .numFrames = 101, .frameSize = 212, .endAngle = 135.0f };
inline constexpr Dial vt57 { .strip = "vt57", .numFrames = 101, .frameSize = 224, .endAngle = 135.0f };
inline constexpr Dial vt57Small { .strip = "vt57-small", .numFrames = 301, .frameSize = 112, .endAngle = 135.0f };
inline constexpr Dial vt57Pad { .strip = "vt57-pad", .numFrames = 2, .frameSize = 224, .endAngle = 30.0f };

/** Returns the index of a knob's frame for a position from 0 to 1, rounded down. */
inline int chooseFrame (int numFrames, double position) noexcept
{
    // Positions are rounded to single precision, which must not turn a mark's position into the frame before it.
    constexpr auto tolerance = 1.0e-4;
    return static_cast<int> (position * (numFrames - 1) + tolerance);
}

}
