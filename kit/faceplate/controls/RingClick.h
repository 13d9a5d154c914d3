#pragma once

#include <juce_graphics/juce_graphics.h>

#include <optional>

namespace Vantor
{

/** The ring around a knob in which its scale is printed, and in which a click sets the value. */
struct RingClick
{
    float startGap, endGap; // in degrees, between the bottom and the two ends of the scale
    float innerRadius, outerRadius; // in px; both limits are exclusive

    /** Returns the position from 0 to 1 that a click at this offset from the knob's centre selects, if any. */
    std::optional<double> getPosition (juce::Point<int> fromCentre) const noexcept;

    /** Whether the point lies in the ring or on the knob within it. */
    bool encloses (juce::Point<int> fromCentre) const noexcept;
};

}
