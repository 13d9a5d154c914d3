#include "artwork/drawing/Faceplate.h"

#include "artwork/drawing/Light.h"

#include <cmath>

namespace Vantor::Drawing
{

namespace
{

/** The same number between 0 and 1 for the same place, with no pattern to be seen. */
float scatter (int x, int y, int seed) noexcept
{
    auto hash = static_cast<juce::uint32> (x) * 0x8da6b343u ^ static_cast<juce::uint32> (y) * 0xd8163841u
                ^ static_cast<juce::uint32> (seed) * 0xcb1ab31fu;
    hash = (hash ^ (hash >> 15)) * 0x2c1b3c6du;
    hash = (hash ^ (hash >> 12)) * 0x297a2d39u;
    return static_cast<float> ((hash ^ (hash >> 15)) >> 8) / 16777216.0f;
}

float smoothNoise (float x, float y, int seed) noexcept
{
    const auto left = std::floor (x), top = std::floor (y);
    const auto column = static_cast<int> (left), row = static_cast<int> (top);
    const auto across = smoothstep (0.0f, 1.0f, x - left), down = smoothstep (0.0f, 1.0f, y - top);

    return mix (mix (scatter (column, row, seed), scatter (column + 1, row, seed), across),
                mix (scatter (column, row + 1, seed), scatter (column + 1, row + 1, seed), across), down);
}

/** The lacquer's height, in structures of about two and five stored pixels. */
float lacquer (float x, float y) noexcept
{
    return 0.55f * smoothNoise (x / 5.0f, y / 5.0f, 1) + 0.5f * smoothNoise (x / 2.0f, y / 2.0f, 2);
}

}

Canvas::Canvas (int width, int height, bool isOpaque)
    : image (isOpaque ? juce::Image::RGB : juce::Image::ARGB, width * density, height * density, true, juce::SoftwareImageType())
{
    g.addTransform (juce::AffineTransform::scale (static_cast<float> (density)));
}

void paintPlate (juce::Image& image, juce::Rectangle<int> area, juce::Colour colour, float skin)
{
    const auto stored = area * density;
    const juce::Image::BitmapData pixels (image, juce::Image::BitmapData::readWrite);

    for (int y = stored.getY(); y < stored.getBottom(); ++y)
    {
        for (int x = stored.getX(); x < stored.getRight(); ++x)
        {
            const auto across = static_cast<float> (x - stored.getX()) / static_cast<float> (stored.getWidth());
            const auto down = static_cast<float> (y - stored.getY()) / static_cast<float> (stored.getHeight());
            const auto light = 1.0f - std::sqrt (0.8f * (across - 0.3f) * (across - 0.3f) + (down + 0.1f) * (down + 0.1f));

            const auto fx = static_cast<float> (x), fy = static_cast<float> (y);
            const auto slope = lacquer (fx + 0.5f, fy + 0.8f) - lacquer (fx - 0.5f, fy - 0.8f);
            const auto factor = 1.0f + 0.16f * (light - 0.35f) + skin * slope;

            // A random step before rounding: no bands in the slow fall of the light.
            const auto step = scatter (x, y, 3) - 0.5f;
            const auto value = [&] (juce::uint8 channel) { return static_cast<juce::uint8> (juce::jlimit (0, 255, juce::roundToInt (static_cast<float> (channel) * factor + step))); };

            pixels.setPixelColour (x, y, juce::Colour (value (colour.getRed()), value (colour.getGreen()), value (colour.getBlue())));
        }
    }
}

void drawPlateEdge (juce::Graphics& g, juce::Rectangle<int> area, float light)
{
    g.setColour (juce::Colours::white.withAlpha (light));
    g.fillRect (area.removeFromTop (1));
    g.setColour (juce::Colours::black.withAlpha (0.38f));
    g.fillRect (area.removeFromBottom (1));
}

}
