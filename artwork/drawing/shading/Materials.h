/*
 * Defines the shared palette of materials, and a way to turn any surface into an ivory mark.
 * Colours are written as stored RGB and converted to linear light once, when the constants are
 * initialised.
 */
#pragma once

#include "artwork/drawing/shading/Light.h"

namespace Vantor::Drawing
{

inline Material painted (juce::uint32 colour, float rough, float gloss)
{
    return { Material::Kind::painted, Light::fromColour (juce::Colour (0xff000000 | colour)), rough, gloss };
}

inline Material metal (juce::uint32 colour, float rough, bool turned = false)
{
    return { turned ? Material::Kind::turnedMetal : Material::Kind::metal, Light::fromColour (juce::Colour (0xff000000 | colour)), rough, 0.0f };
}

inline const auto bakelite = painted (0x2a2624, 0.25f, 1.0f);
inline const auto pointerBakelite = painted (0x3b3633, 0.25f, 1.25f);
inline const auto ivoryPaint = painted (0xf2e9d2, 0.7f, 0.2f);
inline const auto blackPaint = painted (0x161413, 0.6f, 0.4f);
inline const auto nickel = metal (0xd8d2c6, 0.45f);
inline const auto turnedNickel = metal (0xd8d2c6, 0.55f, true);
inline const auto turnedBrass = metal (0xdcb46a, 0.55f, true);
inline const auto chrome = metal (0xe6e4de, 0.10f);

/** An ivory mark on a surface: it glows a little, so that it reads in the dark. */
inline Surface ivoryMark (const Surface& ground)
{
    /* The mark takes over only part of the ground below it: a shade of 0.9 becomes 0.27, and a
       quarter of the slope shows, which keeps the mark evenly bright across curved ground. */
    return { ivoryPaint, 0.3f * ground.shade, { 0.13f, 0.12f, 0.10f }, 0.25f };
}

}
