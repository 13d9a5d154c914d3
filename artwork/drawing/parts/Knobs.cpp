/*
 * Describes three kinds of round knob as reliefs, giving outline, height and surface for a point
 * in units of the knob's radius. What turns with the knob, such as its flutes, ribs, bar and ivory
 * line, is worked out from turnedBack(), while radii and the direction of the lamp use the
 * unturned point. So the light stays in place from frame to frame while the knob moves.
 */
#include "artwork/drawing/parts/Knobs.h"

#include "artwork/drawing/shading/Sweep.h"

#include <algorithm>

namespace Vantor::Drawing
{

namespace
{

constexpr float twoPi = juce::MathConstants<float>::twoPi;

float distance (float x, float y) noexcept
{
    return std::sqrt (x * x + y * y);
}

// The line points upwards from the centre, where y is negative, so from and to are compared with
// -p.y.
bool isOnLine (juce::Point<float> p, float width, float from, float to) noexcept
{
    return std::abs (p.x) <= width / 2.0f && -p.y >= from && -p.y <= to;
}

/** The edge of the bakelite grip: sixteen hollows, with a ridge at the pointer. */
float flutedEdge (juce::Point<float> p) noexcept
{
    // The angle counts clockwise from the pointer in sixteenths of a turn, and q runs from -0.5 to
    // 0.5 within a sector. The pointer falls on a sector's border, where the edge is at its full
    // 0.77; in the middle of a hollow it is 0.695.
    const auto sector = std::atan2 (p.x, -p.y) / twoPi * 16.0f;
    const auto q = sector - std::floor (sector) - 0.5f;
    return 0.77f - 0.075f * std::max (0.0f, 1.0f - q * q / 0.144f);
}

float ribbedEdge (juce::Point<float> p) noexcept
{
    // Forty ribs move the edge between 0.89 and 0.874, with a crest at the pointer.
    return 0.89f - 0.008f * (1.0f - std::cos (40.0f * std::atan2 (p.x, -p.y)));
}

/** The distance to the outline of the pointer's bar, negative inside. */
float barEdge (juce::Point<float> p) noexcept
{
    constexpr Sweep bar { { 0.0f, 0.56f }, { 0.0f, -0.90f }, 0.30f, 0.085f, 0.85f };
    return bar.locate (p).edge;
}

}

bool BakeliteKnob::contains (float x, float y) const
{
    return x * x + y * y <= 1.0f;
}

float BakeliteKnob::height (float x, float y) const
{
    const auto r = distance (x, y);
    const auto grip = flutedEdge (turnedBack (x, y));

    // Dome and slope meet at r = 0.707, where 2 * r * r reaches 1: the dome ends there and the
    // skirt starts to fall, losing about 0.06 by the rim.
    return 0.08f * plateau (r, 1.0f, 0.03f) // skirt
           + 0.34f * plateau (r, grip, 0.033f) // grip
           + 0.04f * plateau (r, grip - 0.09f, 0.07f) // its shoulder
           + 0.03f * plateau (r, 0.34f, 0.02f) // cap
           + 0.12f * (1.0f - std::min (1.0f, 2.0f * r * r)) // domed top
           - 0.20f * std::max (0.0f, r - 0.707f); // sloping skirt
}

Surface BakeliteKnob::surface (float x, float y) const
{
    const auto r = distance (x, y);

    if (r < 0.34f)
        return { turnedBrass };

    const auto p = turnedBack (x, y);
    const auto grip = flutedEdge (p);
    // Darkens the seam around the brass cap, from 0.6 at its edge to 0.22 only 0.018 further out.
    Surface result { body, 0.6f * std::exp ((0.34f - r) / 0.018f) };

    if (r > grip + 0.01f)
    {
        // The cast shadow treats the grip as a plain disc, full up to 0.70 and gone at 0.88; the
        // second term follows the real flutes and darkens their foot.
        const auto caster = towardsLamp (x, y, 0.22f);
        result.shade = 0.62f * (1.0f - smoothstep (0.70f, 0.88f, distance (caster.x, caster.y))) + 0.62f * std::exp ((grip - r) / 0.04f);
    }

    // The line crosses grip and skirt, so it is laid over the finished surface and keeps whichever
    // shade applies there.
    return isOnLine (p, 0.064f, 0.43f, 0.955f) ? ivoryMark (result) : result;
}

bool MachinedKnob::contains (float x, float y) const
{
    return x * x + y * y <= 1.0f;
}

float MachinedKnob::height (float x, float y) const
{
    const auto r = distance (x, y);

    return 0.07f * plateau (r, 1.0f, 0.025f)
           + 0.38f * plateau (r, ribbedEdge (turnedBack (x, y)), 0.035f)
           + 0.05f * plateau (r, 0.82f, 0.04f)
           - 0.035f * plateau (r, 0.63f, 0.03f)
           - (finish == Finish::dark ? 0.16f * r * r : 0.0f); // without the sheen of metal a flat top looks dead
}

Surface MachinedKnob::surface (float x, float y) const
{
    const auto r = distance (x, y);
    const auto p = turnedBack (x, y);

    const auto edge = ribbedEdge (p);

    // Has to come before the metal zones below, which would otherwise give the dark knob a nickel
    // face. Its skirt falls through to the end, as both finishes share it.
    if (finish == Finish::dark && r < edge + 0.03f)
        return isOnLine (p, 0.08f, 0.28f, 0.80f) ? ivoryMark ({ bakelite }) : Surface { bakelite };

    if (r < 0.765f)
        return { isOnLine (p, 0.08f, 0.28f, 0.765f) ? blackPaint : turnedNickel };

    if (r < edge + 0.03f)
        return { nickel };

    const auto caster = towardsLamp (x, y, 0.21f);
    const Surface result { bakelite, 0.5f * (1.0f - smoothstep (0.87f, 0.99f, distance (caster.x, caster.y))) + 0.35f * std::exp ((edge - r) / 0.035f) };
    // A short mark on the skirt continues the line of the upper face, so the position can be read
    // close to the scale.
    return isOnLine (p, 0.08f, 0.925f, 0.99f) ? ivoryMark (result) : result;
}

bool PointerKnob::contains (float x, float y) const
{
    // The body is a disc of radius 0.8, as 0.64 is its square, and the bar's tip reaches beyond
    // it.
    return x * x + y * y <= 0.64f || barEdge (turnedBack (x, y)) <= 0.0f;
}

float PointerKnob::height (float x, float y) const
{
    const auto r = distance (x, y);
    const auto b = barEdge (turnedBack (x, y));

    // The distance is negative inside the bar, so the second, deeper limit raises a narrower ridge
    // along its middle.
    if (b <= 0.0f)
        return 0.10f + 0.28f * plateau (b, -0.03f, 0.04f) + 0.075f * plateau (b, -0.125f, 0.085f) - 0.10f * r * r;

    // A fine ring is cut at r = 0.70. It is 0.018 deep and has lost almost two thirds of that
    // 0.014 to either side.
    const auto groove = (r - 0.70f) / 0.014f;
    return 0.12f * plateau (r, 0.80f, 0.035f) - 0.20f * r * r - 0.018f * std::exp (-groove * groove);
}

Surface PointerKnob::surface (float x, float y) const
{
    const auto p = turnedBack (x, y);
    const auto b = barEdge (p);

    if (b <= 0.0f)
    {
        const Surface bar { pointerBakelite, b > -0.015f ? 0.5f : 0.0f };
        return isOnLine (p, 0.06f, 0.08f, 0.95f) ? ivoryMark (bar) : bar;
    }

    const auto caster = towardsLamp (x, y, 0.30f);
    // The step towards the lamp comes first and the turning back second. The other way round, the
    // bar's shadow would turn with the knob instead of falling away from a fixed lamp.
    const auto cast = barEdge (turnedBack (caster.x, caster.y));
    return { bakelite, 0.55f * (1.0f - smoothstep (-0.05f, 0.10f, cast)) + 0.35f * std::exp (-b / 0.03f) };
}

}
