#pragma once

#include <juce_graphics/juce_graphics.h>

#include <cmath>

namespace Vantor::Drawing
{

/** Linear red, green and blue light. Unlike stored colours, these values can be added and multiplied. */
struct Light
{
    float red = 0.0f, green = 0.0f, blue = 0.0f;

    static Light fromColour (juce::Colour) noexcept;
    juce::Colour toColour (float alpha = 1.0f) const noexcept;
};

constexpr Light operator+ (Light a, Light b) noexcept { return { a.red + b.red, a.green + b.green, a.blue + b.blue }; }
constexpr Light operator* (Light a, float b) noexcept { return { a.red * b, a.green * b, a.blue * b }; }
constexpr Light operator* (Light a, Light b) noexcept { return { a.red * b.red, a.green * b.green, a.blue * b.blue }; }

/** A place or a direction: x to the right, y down, z to the eye. */
struct Vector
{
    float x = 0.0f, y = 0.0f, z = 0.0f;
};

constexpr Vector operator- (Vector a, Vector b) noexcept { return { a.x - b.x, a.y - b.y, a.z - b.z }; }
constexpr Vector operator* (Vector a, float b) noexcept { return { a.x * b, a.y * b, a.z * b }; }
constexpr float dot (Vector a, Vector b) noexcept { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector unit (Vector a) noexcept { return a * (1.0f / std::sqrt (dot (a, a))); }

/** The optical properties of a material. */
struct Material
{
    enum class Kind
    {
        painted, // plastic, glass and paint: a colour below a gloss
        metal,
        turnedMetal // with the sheen that a lathe leaves; it stays where it is while the part turns
    };

    Kind kind = Kind::painted;
    Light colour;
    float rough = 0.0f;
    float gloss = 0.0f;
};

/** The appearance of a part at one point. */
struct Surface
{
    Material material;
    float shade = 0.0f; // 0 in the light, 1 in the dark
    Light ownLight;
    float slopeShare = 1.0f; // how much of the relief's slope shows
};

/** Returns the light that a surface sends to the eye, under the one lamp that lights all parts.

    The position is measured in radii of the part from its middle; dx and dy say how steeply the part rises there.
*/
Light illuminate (const Surface&, float x, float y, float dx, float dy) noexcept;

/** 0 up to a, 1 from b on, and smooth in between. */
float smoothstep (float a, float b, float x) noexcept;

/** 1 inside the edge and 0 outside, with a rounded wall that reaches as far as its width to both sides. */
float plateau (float x, float edge, float wall) noexcept;

constexpr float mix (float a, float b, float share) noexcept
{
    return a + (b - a) * share;
}

}
