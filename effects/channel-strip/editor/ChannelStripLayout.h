#pragma once

#include "kit/faceplate/Dial.h"

#include <juce_graphics/juce_graphics.h>

#include <array>

/** Where the channel strip's controls stand. The artwork program prints the scales around the same places. */
namespace Vantor::ChannelStripLayout
{

using Area = juce::Rectangle<int>;

// The small knobs show the frames of the large ones.
inline constexpr Dial knob { .strip = "knob", .numFrames = 181, .frameSize = 254, .endAngle = 150.0f };
inline constexpr Dial ratioSwitch { .strip = "ratio", .numFrames = 3, .frameSize = 272, .endAngle = 30.0f };

inline const Area equaliserLever { 11, 45, 50, 75 };
inline const Area equaliserLamp { 26, 142, 20, 20 };
inline const Area highPassLever { 81, 76, 50, 75 };
inline const Area highPassFrequency { 63, 171, 87, 87 };
inline const Area lowGain { 167, 48, 127, 127 };
inline const Area lowFrequency { 187, 171, 87, 87 };
inline const Area midLever { 288, 130, 50, 75 };
inline const Area midGain { 310, 48, 127, 127 };
inline const Area midFrequency { 330, 171, 87, 87 };
inline const Area highGain { 453, 48, 127, 127 };
inline const Area highFrequency { 473, 171, 87, 87 };

inline const Area compressorLever { 11, 288, 50, 75 };
inline const Area compressorLamp { 26, 388, 20, 20 };
inline const Area threshold { 43, 304, 127, 127 };
inline const Area ratio { 161, 296, 136, 136 };
inline const std::array ratioLabels { Area { 195, 313, 19, 19 }, Area { 219, 301, 19, 19 }, Area { 248, 313, 19, 19 } };
inline const Area mix { 310, 304, 127, 127 };
inline const Area meter { 508, 306, 19, 120 };
inline const Area orderLever { 553, 287, 50, 75 };

inline const Area drive { 626, 48, 127, 127 };
inline const Area output { 626, 211, 127, 127 };
inline const Area presetBox { 633, 400, 112, 20 };
inline const Area version { 55, 5, 500, 40 };

inline constexpr int numMeterSegments = 7;

/** Returns the height in px of this many segments, measured from the top of the meter. */
inline int getMeterHeight (int numSegments)
{
    return juce::roundToInt (static_cast<double> (numSegments * meter.getHeight()) / numMeterSegments);
}

}
