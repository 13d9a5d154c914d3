#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

/** The shape that a circle leaves when it moves in a straight line while its radius changes: bars and handles. */
struct Sweep
{
    struct Place
    {
        float t; // how far along, 0 to 1
        float fromAxis; // distance from the axis, or from its end
        float radius; // radius of the circle at that point
        float edge; // distance from the outline, negative inside
    };

    Place locate (juce::Point<float>) const noexcept;

    juce::Point<float> start, end;
    float startRadius, endRadius;
    float curve = 1.0f; // the radius changes with t to the power of this
};

}
