/*
 * Describes the frame strips of the dials as constants, which TubeEqFaceplate uses to load the
 * images and to work out the click rings. An end angle of 155 degrees, for example, leaves a gap
 * of 25 at either end of the ring.
 */
#pragma once

#include "kit/faceplate/Dial.h"

/** The knobs and selectors of the two tube equalisers. */
namespace Vantor::TubeEqDials
{

/* A DialRow that names no dial gets this one. */
inline constexpr Dial level { .strip = "level", .numFrames = 102, .frameSize = 228, .endAngle = 155.0f };
inline constexpr Dial threeSteps { .strip = "three-steps", .numFrames = 3, .frameSize = 228, .endAngle = 50.0f };
inline constexpr Dial fourSteps { .strip = "four-steps", .numFrames = 4, .frameSize = 228, .endAngle = 50.0f };
inline constexpr Dial fiveSteps { .strip = "five-steps", .numFrames = 5, .frameSize = 228, .endAngle = 60.0f };
inline constexpr Dial sevenSteps { .strip = "seven-steps", .numFrames = 7, .frameSize = 228, .endAngle = 90.0f };
inline constexpr Dial elevenSteps { .strip = "eleven-steps", .numFrames = 11, .frameSize = 228, .endAngle = 155.0f };

}
