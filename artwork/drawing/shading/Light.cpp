/*
 * Computes the colour of one point of a part from its material, its slope and its position. Metal
 * shows only what it reflects from an imagined room, while painted material adds a weaker
 * reflection to its own diffuse colour. All sums are done in linear light and are compressed at
 * the end, so that bright spots keep some gradation. Colours are converted to and from their
 * stored form only at the borders.
 */
#include "artwork/drawing/shading/Light.h"

#include <algorithm>

namespace Vantor::Drawing
{

namespace
{

// This must stay a compile-time constant, since the materials are converted with it while globals
// are still being initialised.
constexpr float gamma = 2.2f;
const Vector lamp = unit ({ -0.42f, -0.68f, 0.72f });

/** Returns the environment that a mirror reflects in a direction: a sky above, a soft box at the lamp, a dim plate below. */
float room (Vector direction, float rough) noexcept
{
    const auto up = (1.0f - direction.y) / 2.0f;
    const auto sky = mix (smoothstep (0.30f, 0.78f, up), up, rough);
    // A rough material spreads the lamp's reflection: the lower exponent makes it wider, and the
    // smaller factor makes it dimmer.
    const auto box = std::pow (std::max (0.0f, dot (direction, lamp)), mix (26.0f, 5.0f, rough)) * mix (1.5f, 0.55f, rough);
    return (0.07f + 0.5f * sky + box) * mix (0.22f, 1.0f, smoothstep (-0.75f, 0.35f, direction.z));
}

float reflection (Vector normal, Vector eye, float rough) noexcept
{
    return room (normal * (2.0f * dot (normal, eye)) - eye, rough);
}

/** Returns the sheen of turned metal. Each concentric groove reflects the whole fan of directions across it. */
float sheen (float x, float y, Vector eye, float rough) noexcept
{
    constexpr int steps = 8; // samples to each side
    // The lower limit avoids a division by 0 in the middle, where all sampled normals then point
    // straight up.
    const auto radius = std::max (1.0e-4f, std::hypot (x, y));
    auto sum = 0.0f, weights = 0.0f;

    for (int i = -steps; i <= steps; ++i)
    {
        const auto t = 0.6f * static_cast<float> (i) / static_cast<float> (steps);
        const auto weight = std::exp (-6.0f * t * t);
        sum += weight * reflection (unit ({ t * x / radius, t * y / radius, 1.0f }), eye, rough);
        weights += weight;
    }

    // This raises the contrast around a mean of 0.56: that value becomes 0.78, and 0.66 becomes
    // 0.95.
    return 0.78f + 1.7f * (sum / weights - 0.56f);
}

float compress (float light) noexcept
{
    constexpr auto knee = 0.7f, rest = 1.0f - knee;
    // Above the knee the curve starts with the same slope and approaches 1 without passing it: a
    // light of 1.0 becomes 0.89.
    return light <= knee ? std::max (0.0f, light) : knee + rest * (1.0f - std::exp ((knee - light) / rest));
}

float fromStored (juce::uint8 value) noexcept
{
    return std::pow (static_cast<float> (value) / 255.0f, gamma);
}

juce::uint8 toStored (float light) noexcept
{
    return static_cast<juce::uint8> (juce::roundToInt (255.0f * std::pow (juce::jlimit (0.0f, 1.0f, light), 1.0f / gamma)));
}

}

Light Light::fromColour (juce::Colour colour) noexcept
{
    return { fromStored (colour.getRed()), fromStored (colour.getGreen()), fromStored (colour.getBlue()) };
}

juce::Colour Light::toColour (float alpha) const noexcept
{
    return { toStored (red), toStored (green), toStored (blue), alpha };
}

Light illuminate (const Surface& surface, float x, float y, float dx, float dy) noexcept
{
    const auto& material = surface.material;
    const auto normal = unit ({ -dx * surface.slopeShare, -dy * surface.slopeShare, 1.0f });
    // The eye is 3 radii above the middle of the part, so even a flat surface reflects different
    // directions from place to place.
    const auto eye = unit ({ -x / 3.0f, -y / 3.0f, 1.0f });
    Light light;

    if (material.kind == Material::Kind::painted)
    {
        const auto towardsLamp = unit (lamp * 5.0f - Vector { x, y, 0.0f });
        const auto diffuse = 0.10f + 0.14f * (1.0f - normal.y) + 0.85f * std::max (0.0f, dot (normal, towardsLamp));
        const auto grazing = 1.0f - dot (normal, eye);
        // The gloss grows from 0.075 where the surface faces the eye to 0.525 where it is seen
        // edge on.
        const auto gloss = material.gloss * (0.075f + 0.45f * grazing * grazing * grazing) * reflection (normal, eye, material.rough);
        light = material.colour * diffuse + Light { gloss, gloss, gloss };
    }
    else
    {
        // Only nearly flat places, with a slope below about 0.48, get the sheen. Steeper walls
        // reflect like plain metal.
        const auto isTurned = material.kind == Material::Kind::turnedMetal && normal.z > 0.9f;
        light = material.colour * (1.25f * (isTurned ? sheen (x, y, eye, material.rough) : reflection (normal, eye, material.rough)));
    }

    // A surface's own light is added after the shade, so it remains even in full darkness.
    light = light * (1.0f - surface.shade) + surface.ownLight;
    return { compress (light.red), compress (light.green), compress (light.blue) };
}

float smoothstep (float a, float b, float x) noexcept
{
    // The two limits must differ, or this would divide by 0.
    const auto t = juce::jlimit (0.0f, 1.0f, (x - a) / (b - a));
    return t * t * (3.0f - 2.0f * t);
}

float plateau (float x, float edge, float wall) noexcept
{
    return 1.0f - smoothstep (edge - wall, edge + wall, x);
}

}
