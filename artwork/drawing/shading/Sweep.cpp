/*
 * Measures how far a point lies from the outline of a tapered bar by finding the circle on its
 * axis that comes nearest, then taking that circle's radius off the distance.
 */
#include "artwork/drawing/shading/Sweep.h"

#include <algorithm>
#include <cmath>

namespace Vantor::Drawing
{

Sweep::Place Sweep::locate (juce::Point<float> p) const noexcept
{
    const auto axis = end - start;
    const auto length = std::max (1.0e-4f, axis.getDistanceFromOrigin());
    const auto along = (p - start).getDotProduct (axis) / length;
    const auto across = std::sqrt (std::max (0.0f, (p - start).getDistanceSquaredFromOrigin() - along * along));
    auto t = juce::jlimit (0.0f, 1.0f, along / length);

    // The nearest circle lies where the flank's normal meets the axis.
    for (int i = 0; i < 3; ++i)
    {
        // The slope is the change of radius along the axis. The floor under t keeps the power
        // finite at the start when curve is below 1, and the limit of 0.9 keeps the root in the
        // next line above zero.
        const auto slope = juce::jlimit (-0.9f, 0.9f, (endRadius - startRadius) * curve * std::pow (std::max (0.01f, t), curve - 1.0f) / length);
        t = juce::jlimit (0.0f, 1.0f, (along + slope * across / std::sqrt (1.0f - slope * slope)) / length);
    }

    const auto radius = startRadius + (endRadius - startRadius) * std::pow (t, curve);
    const auto fromAxis = p.getDistanceFrom (start + axis * t);
    return { t, fromAxis, radius, fromAxis - radius };
}

}
