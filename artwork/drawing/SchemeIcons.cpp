/*
 * Builds two signs as plain paths around the origin, ready to be placed and coloured by the
 * caller. Neither keeps any state.
 */
#include "artwork/drawing/SchemeIcons.h"

#include <cmath>

namespace Vantor::Drawing
{

juce::Path sun()
{
    juce::Path path;
    path.addEllipse (-4.0f, -4.0f, 8.0f, 8.0f);

    for (int i = 0; i < 8; ++i)
    {
        juce::Path ray;
        // The ray reaches from 6.5 to 9.25 above the centre, so a gap of 2.5 remains around the
        // disc of radius 4.
        ray.addRectangle (-0.75f, -9.25f, 1.5f, 2.75f);
        path.addPath (ray, juce::AffineTransform::rotation (static_cast<float> (i) * juce::MathConstants<float>::pi / 4.0f));
    }

    return path;
}

/** Returns a crescent: one disc with another cut out of it. */
juce::Path moon()
{
    constexpr auto radius = 7.6f, biteRadius = 6.6f;
    constexpr juce::Point<float> bite { 3.3f, -3.3f };
    const auto distance = bite.getDistanceFromOrigin();
    const auto towardsBite = juce::MathConstants<float>::pi / 4.0f;
    // The law of cosines gives the angle between the bite's direction and the points where the
    // circles cross, here about 59.5 degrees seen from the disc and 83 from the bite.
    const auto horn = std::acos ((radius * radius + distance * distance - biteRadius * biteRadius) / (2.0f * radius * distance));
    const auto biteHorn = std::acos ((biteRadius * biteRadius + distance * distance - radius * radius) / (2.0f * biteRadius * distance));

    juce::Path path;
    path.addCentredArc (0.0f, 0.0f, radius, radius, 0.0f, towardsBite + horn, towardsBite + juce::MathConstants<float>::twoPi - horn, true);
    // Runs backwards, from about 308 to 142 degrees, so that it starts where the outer arc ended
    // and closes the crescent.
    path.addCentredArc (bite.x, bite.y, biteRadius, biteRadius, 0.0f, towardsBite + juce::MathConstants<float>::pi + biteHorn,
                        towardsBite + juce::MathConstants<float>::pi - biteHorn);
    path.closeSubPath();
    return path;
}

}
