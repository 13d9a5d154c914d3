/*
 * Gives the position and size of each control as x, y, width and height on the faceplate, and
 * describes the two knob image strips. The view reads all of its places from here.
 */
#pragma once

#include "kit/faceplate/Dial.h"

#include <juce_graphics/juce_graphics.h>

/** Where the optical compressor's controls stand. The artwork program prints the scales around the same places. */
namespace Vantor::Vell5cLayout
{

/* The frames are twice as large as the knobs on the plate: 318 for 159 here, and 216 for 108 for
   the small ones. */
inline constexpr Dial largeKnob { .strip = "large-knob", .numFrames = 101, .frameSize = 318, .endAngle = 155.0f };
inline constexpr Dial smallKnob { .strip = "small-knob", .numFrames = 103, .frameSize = 216, .endAngle = 155.0f };

inline const juce::Rectangle<int> gain { 72, 80, 159, 159 };
inline const juce::Rectangle<int> peakReduction { 539, 80, 159, 159 };
/* Either of two switches stands here, depending on the variant of the view. */
inline const juce::Rectangle<int> leftSwitch { 82, 221, 140, 90 };
inline const juce::Rectangle<int> limitSwitch { 549, 221, 140, 90 };
inline const juce::Rectangle<int> meter { 297, 118, 174, 75 };

inline const juce::Rectangle<int> contour { 26, 360, 108, 108 };
inline const juce::Rectangle<int> highPass { 177, 360, 108, 108 };
inline const juce::Rectangle<int> mix { 331, 360, 108, 108 };
inline const juce::Rectangle<int> listen { 500, 380, 59, 59 };
inline const juce::Rectangle<int> presetBox { 633, 377, 112, 20 };
inline const juce::Rectangle<int> version { 645, 348, 91, 25 };

}
