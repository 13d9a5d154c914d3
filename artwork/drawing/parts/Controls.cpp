/*
 * Describes small controls as reliefs: for a point, contains() tells whether it belongs to the
 * part, height() how far it rises, and surface() its material, shade and glow. Points are in units
 * of the part's own size, with the origin in its middle and y downwards. Heights and surfaces are
 * split at the same radii and edges, so a boundary changed in one method has to be changed in the
 * other. The lamp's halo is the exception, being painted straight onto the plate.
 */
#include "artwork/drawing/parts/Controls.h"

#include "artwork/drawing/shading/Materials.h"

#include <algorithm>

namespace Vantor::Drawing
{

namespace
{

float distance (float x, float y) noexcept
{
    return std::sqrt (x * x + y * y);
}

/** Returns the distance from the centre towards the nearest of a nut's six flats. The nut is turned a little, as real
    ones are.
*/
float towardsFlat (float x, float y) noexcept
{
    constexpr auto cosine = 0.9689f, sine = 0.2474f;
    // The nut is turned by about 0.25 radians. Taking absolute values then folds the plane into
    // one quarter, where two of the flats stand for the six.
    const auto turnedX = std::abs (x * cosine + y * sine), turnedY = std::abs (y * cosine - x * sine);
    return std::max (turnedX, 0.5f * turnedX + 0.8660254f * turnedY);
}

/** The distance to the outline of a square with round corners, negative inside. */
float fromSquare (float x, float y, float halfSide, float corner) noexcept
{
    const auto across = std::abs (x) - halfSide + corner, down = std::abs (y) - halfSide + corner;
    // The first part counts outside the straight sides, the second inside. For the frame, the
    // centre gives -1, while the point (1, 1) gives 0.198 - 0.14 = 0.058 and so lies just outside
    // the rounded corner.
    return distance (std::max (0.0f, across), std::max (0.0f, down)) + std::min (0.0f, std::max (across, down)) - corner;
}

float fromFrame (float x, float y) noexcept
{
    return fromSquare (x, y, 1.0f, 0.14f);
}

float fromGap (float x, float y) noexcept
{
    return fromSquare (x, y, 0.84f, 0.10f);
}

float fromCap (float x, float y) noexcept
{
    return fromSquare (x, y, 0.78f, 0.06f);
}

Light glow (Light light, float amount) noexcept
{
    return light * amount;
}

}

// A tip at the origin means a handle seen end on, a single disc drawn 1.1 times as large.
// Otherwise the handle widens from half the tip's radius at the nut to the full radius.
Lever::Lever (juce::Point<float> tip, float tipRadius)
    : handle { {}, tip, tip.isOrigin() ? 1.1f * tipRadius : tipRadius / 2.0f, tip.isOrigin() ? 1.1f * tipRadius : tipRadius }
{
}

bool Lever::contains (float x, float y) const
{
    return distance (x, y) <= 1.12f || handle.locate ({ x, y }).edge <= 0.0f;
}

float Lever::height (float x, float y) const
{
    const auto place = handle.locate ({ x, y });

    if (place.edge <= 0.0f)
    {
        // Seen end on, the handle has no length to measure along, so the point counts as being at
        // the tip.
        const auto t = handle.end.isOrigin() ? 1.0f : place.t;
        // The axis climbs steeply at first and levels out towards the tip: 0.5 at t = 0, 1.04 at
        // 0.5 and 1.22 at 1. The root adds the round cross-section, and the maximum keeps rounding
        // errors at the edge from making it negative.
        return 0.5f + 0.72f * t * (2.0f - t) + 0.95f * std::sqrt (std::max (0.0f, place.radius * place.radius - place.fromAxis * place.fromAxis));
    }

    const auto r = distance (x, y), flat = towardsFlat (x, y);
    return 0.10f * plateau (r, 1.08f, 0.04f) + 0.34f * plateau (flat, 0.865f, 0.065f) + 0.10f * plateau (r, 0.60f, 0.04f) - 0.35f * plateau (r, 0.39f, 0.05f);
}

Surface Lever::surface (float x, float y) const
{
    const auto edge = handle.locate ({ x, y }).edge;

    if (edge <= 0.0f)
        return { chrome };

    // Looks from this point towards the lamp to see whether the handle is in the way. The first
    // term of the shade is that cast shadow; the second darkens the seam around the handle and has
    // fallen from 0.35 to 0.13 at a distance of 0.03.
    const auto cast = handle.locate (towardsLamp (x, y, 0.42f)).edge;
    const auto shade = 0.55f * (1.0f - smoothstep (-0.05f, 0.10f, cast)) + 0.35f * std::exp (-edge / 0.03f);
    return { distance (x, y) < 0.40f ? blackPaint : nickel, shade };
}

bool PilotLamp::contains (float x, float y) const
{
    return x * x + y * y <= 1.0f;
}

float PilotLamp::height (float x, float y) const
{
    const auto r = distance (x, y);

    // The glass is part of a sphere a little larger than its opening: 0.98 stays well above 0.49,
    // the square of 0.70, so the dome meets the bezel at an angle and the root stays real.
    return r < 0.70f ? 0.9f * std::sqrt (0.98f - r * r)
                     : 0.30f * plateau (r, 0.94f, 0.06f) - 0.30f * plateau (r, 0.73f, 0.05f);
}

Surface PilotLamp::surface (float x, float y) const
{
    const auto r = distance (x, y);

    if (r >= 0.70f)
        return { nickel };

    const auto edgeShade = 0.6f * std::exp ((r - 0.70f) / 0.05f);

    if (isLit)
    {
        // A small orange core lies over a red glow that fades slowly, from 0.62 in the middle to
        // about 0.40 at the bezel.
        const auto heart = glow ({ 1.0f, 0.62f, 0.28f }, 0.85f * std::exp (-r * r / 0.085f));
        return { painted (0xa81c0c, 0.06f, 1.0f), edgeShade, glow ({ 1.0f, 0.10f, 0.025f }, 0.62f * (1.0f - r / 2.0f)) + heart };
    }

    // Light gathers opposite to the highlight.
    const auto dx = x - 0.24f, dy = y - 0.38f;
    return { painted (0x5e120e, 0.06f, 1.7f), edgeShade, glow ({ 0.30f, 0.03f, 0.02f }, std::exp (-(dx * dx + dy * dy) / 0.09f)) };
}

void drawLampHalo (juce::Graphics& g, juce::Rectangle<float> frame)
{
    const juce::Colour colour (0xffff5030);
    juce::ColourGradient halo (colour.withAlpha (0.5f), frame.getCentre(), colour.withAlpha (0.0f), { frame.getRight(), frame.getCentreY() }, true);

    // A gradient is linear between its stops, so nine extra ones trace the curve. Halfway out the
    // opacity is 0.11, where a straight fade would still have 0.25.
    for (const auto t : { 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9 })
        halo.addColour (t, colour.withAlpha (static_cast<float> (0.5 * std::pow (1.0 - t, 2.2))));

    g.setGradientFill (halo);
    g.fillEllipse (frame);
}

bool PushButton::contains (float x, float y) const
{
    return fromFrame (x, y) <= 0.0f;
}

// Using the larger of the two coordinates gives square contours, hence flat bevels. The cap is at
// full height up to 0.65, at half height at 0.715 and at none from 0.78 on.
float PushButton::height (float x, float y) const
{
    // Four flat bevels rise to the face.
    const auto cap = 0.10f * juce::jlimit (0.0f, 1.0f, (0.78f - std::max (std::abs (x), std::abs (y))) / 0.13f);
    return cap + 0.20f * plateau (fromFrame (x, y), -0.03f, 0.04f) - 0.25f * plateau (fromGap (x, y), 0.0f, 0.03f);
}

Surface PushButton::surface (float x, float y) const
{
    if (fromGap (x, y) > 0.0f)
        return { bakelite };

    // The tests go from the outside inwards, so what arrives here is the narrow ring between gap
    // and cap, which is painted as a dark joint.
    if (fromCap (x, y) > 0.0f)
        return { blackPaint, 0.8f, {}, 0.0f };

    if (! isLit)
        return { painted (0xc8b49c, 0.5f, 0.5f), 0.42f };

    return { painted (0xf0c070, 0.5f, 0.5f), 0.0f, glow ({ 1.0f, 0.86f, 0.58f }, 0.55f * std::exp (-(x * x + y * y) / 0.35f)) };
}

bool Screw::contains (float x, float y) const
{
    return x * x + y * y <= 1.0f;
}

float Screw::height (float x, float y) const
{
    // The root's argument stays at 0.02 or more, so the head does not turn vertical at its rim and
    // points beyond the circle still give a number.
    return 0.42f * std::sqrt (1.02f - std::min (1.0f, x * x + y * y)) - 0.16f * plateau (fromSlot (x, y), 0.11f, 0.05f);
}

Surface Screw::surface (float x, float y) const
{
    // Uses the same half width of 0.11 as the height, so the dark shade stays inside the groove.
    return { nickel, 0.75f * plateau (fromSlot (x, y), 0.11f, 0.03f) };
}

}
