#pragma once

#include <juce_core/juce_core.h>

#include <algorithm>

namespace Vantor
{

/** One kind of knob or selector. The artwork program draws its frames and its scale from this, and the window takes its
    click ring from it, so the three always agree.
*/
struct Dial
{
    const char* strip; // name of the filmstrip in the artwork
    int numFrames;
    int frameSize; // in stored pixels
    float endAngle; // how far it turns to either side of upright, in degrees

    /** Where the pointer stands at a position from 0 to 1, in radians clockwise from upright. */
    float getAngle (float position) const noexcept { return juce::degreesToRadians (endAngle * (2.0f * position - 1.0f)); }
};

/** The frame that a knob shows at a position from 0 to 1. */
inline int chooseKnobFrame (int numFrames, float position) noexcept
{
    return std::max (0, juce::roundToInt (static_cast<float> (numFrames) * position - 1.0f));
}

}
