/*
 * Provides the surfaces that plates are made of: lacquer, edges, a sill with brass, a name plate
 * and slots. Canvas lets callers draw in px while the image holds density times as many pixels per
 * side. paintPlate is the exception, as it computes and overwrites stored pixels directly, so
 * gradients and lettering go on afterwards. Lacquer, dithering and brush lines draw on one hash,
 * scatter, with a different seed for each, so that repeated runs give the same picture.
 */
#include "artwork/drawing/Faceplate.h"

#include "artwork/drawing/Lettering.h"
#include "artwork/drawing/shading/Light.h"

#include <cmath>

namespace Vantor::Drawing
{

namespace
{

/** Returns a repeatable pseudo-random number between 0 and 1 for a position. */
float scatter (int x, int y, int seed) noexcept
{
    // Unsigned arithmetic lets the products wrap and accepts negative positions, which occur at
    // the left and upper edges.
    auto hash = static_cast<juce::uint32> (x) * 0x8da6b343u ^ static_cast<juce::uint32> (y) * 0xd8163841u
                ^ static_cast<juce::uint32> (seed) * 0xcb1ab31fu;
    hash = (hash ^ (hash >> 15)) * 0x2c1b3c6du;
    hash = (hash ^ (hash >> 12)) * 0x297a2d39u;
    // Dropping 8 bits leaves 24, which a float holds exactly. Divided by 2 to the power of 24, the
    // result reaches 0 but stays below 1.
    return static_cast<float> ((hash ^ (hash >> 15)) >> 8) / 16777216.0f;
}

float smoothNoise (float x, float y, int seed) noexcept
{
    // floor, unlike a cast, rounds downwards below zero: −0.1 belongs to column −1 with a fraction
    // of 0.9. A cast would give column 0 and a negative fraction.
    const auto left = std::floor (x), top = std::floor (y);
    const auto column = static_cast<int> (left), row = static_cast<int> (top);
    const auto across = smoothstep (0.0f, 1.0f, x - left), down = smoothstep (0.0f, 1.0f, y - top);

    // Blends the random values at the four corners of the cell. The smoothstep weights flatten out
    // at the cell borders, so that no grid shows.
    return mix (mix (scatter (column, row, seed), scatter (column + 1, row, seed), across),
                mix (scatter (column, row + 1, seed), scatter (column + 1, row + 1, seed), across), down);
}

/** The lacquer's height, in structures of about two and five stored pixels. */
float lacquer (float x, float y) noexcept
{
    return 0.55f * smoothNoise (x / 5.0f, y / 5.0f, 1) + 0.5f * smoothNoise (x / 2.0f, y / 2.0f, 2);
}

}

// g is initialised from image, so image has to stay the first member. A canvas of 770 × 468 px
// holds 1540 × 936 pixels.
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
            // The light is centred 0.3 across and slightly above the area. At the upper edge there
            // it is 0.9, which gives a factor of about 1.09; in the lower right corner it is about
            // −0.27, which gives about 0.90.
            const auto light = 1.0f - std::sqrt (0.8f * (across - 0.3f) * (across - 0.3f) + (down + 0.1f) * (down + 0.1f));

            const auto fx = static_cast<float> (x), fy = static_cast<float> (y);
            // The height difference along a short diagonal stands for the slope. Where the lacquer
            // rises towards the lower right, it faces the light and gets brighter. Texture uses
            // absolute pixels, so it does not depend on where the area begins.
            const auto slope = lacquer (fx + 0.5f, fy + 0.8f) - lacquer (fx - 0.5f, fy - 0.8f);
            const auto factor = 1.0f + 0.16f * (light - 0.35f) + skin * slope;

            // Dithering before rounding prevents banding in the slow gradient.
            const auto step = scatter (x, y, 3) - 0.5f;
            const auto value = [&] (juce::uint8 channel) {
                // A channel value of 36.36 becomes 37 in about 36 % of the pixels and 36 in the
                // rest, so the average is kept. The three channels share one step, which avoids
                // coloured specks. The limit comes before the cast, which would wrap values beyond
                // 255.
                return static_cast<juce::uint8> (juce::jlimit (0, 255, juce::roundToInt (static_cast<float> (channel) * factor + step)));
            };

            pixels.setPixelColour (x, y, juce::Colour (value (colour.getRed()), value (colour.getGreen()), value (colour.getBlue())));
        }
    }
}

void drawPlateEdge (juce::Graphics& g, juce::Rectangle<int> area, float light)
{
    // The left edge gets half the light of the upper one, and the right edge gets no line.
    g.setColour (juce::Colours::white.withAlpha (light / 2.0f));
    g.fillRect (area.withWidth (1));
    g.setColour (juce::Colours::white.withAlpha (light));
    g.fillRect (area.withHeight (1));
    g.setColour (juce::Colours::black.withAlpha (0.38f));
    // removeFromBottom shrinks area, a copy of the caller's rectangle, so this has to be its last
    // use.
    g.fillRect (area.removeFromBottom (1));
}

void paintSill (Canvas& canvas, juce::Rectangle<int> area)
{
    paintPlate (canvas.image, area, juce::Colour (0xff242120), 0.045f);

    // The shade starts at the very top, and the brass painted later covers its first 2 px.
    const auto shade = area.withHeight (10);
    canvas.g.setGradientFill (juce::ColourGradient::vertical (juce::Colours::black.withAlpha (0.45f), juce::Colours::transparentBlack, shade));
    canvas.g.fillRect (shade);

    // The brass shines where the plate is lightest; its lower half turns away from the light.
    auto brass = juce::ColourGradient::horizontal (juce::Colour (0xffb08a4a), juce::Colour (0xff9a773f), area);
    brass.addColour (0.30, juce::Colour (0xffe9cd92));
    brass.addColour (0.62, juce::Colour (0xffb08a4a));
    canvas.g.setGradientFill (brass);
    canvas.g.fillRect (area.withHeight (2));
    canvas.g.setColour (juce::Colours::black.withAlpha (0.3f));
    canvas.g.fillRect (area.withHeight (1).translated (0, 1));
}

void drawNamePlate (juce::Graphics& g, juce::Rectangle<int> area, const juce::String& name)
{
    const auto plate = area.toFloat();

    // Three layers, from the largest to the smallest, make a soft shadow. At its outer border only
    // one layer of 0.16 counts; where all three overlap they add up to about 0.41.
    for (int i = 3; i > 0; --i)
    {
        g.setColour (juce::Colours::black.withAlpha (0.16f));
        g.fillRoundedRectangle (plate.translated (0.5f, 1.0f).expanded (0.5f * static_cast<float> (i)), 2.0f);
    }

    juce::ColourGradient brass (juce::Colour (0xffb08a4a), plate.getTopLeft(), juce::Colour (0xff7d5f31), plate.getBottomRight(), false);
    brass.addColour (0.30, juce::Colour (0xffe9cd92));
    brass.addColour (0.62, juce::Colour (0xffb08a4a));
    g.setGradientFill (brass);
    g.fillRoundedRectangle (plate, 1.5f);

    // The brush went along the plate: each line is a little lighter or darker than the next.
    for (int line = 1; line < 2 * area.getHeight() - 1; ++line)
    {
        // Lines are half a px, one stored pixel, high. The loop leaves out the first and last of
        // them, which get the highlight and the shade below. A line's alpha is at most 0.08.
        const auto strength = scatter (line, 0, 4) - 0.5f;
        g.setColour ((strength > 0.0f ? juce::Colours::white : juce::Colours::black).withAlpha (0.16f * std::abs (strength)));
        g.fillRect (plate.reduced (0.5f, 0.0f).withHeight (0.5f).translated (0.0f, 0.5f * static_cast<float> (line)));
    }

    g.setColour (juce::Colours::white.withAlpha (0.45f));
    g.fillRect (plate.reduced (1.0f, 0.0f).withHeight (0.5f));
    g.setColour (juce::Colours::black.withAlpha (0.35f));
    g.fillRect (plate.reduced (1.0f, 0.0f).removeFromBottom (0.5f));

    constexpr Type type { Face::gothicWide, 8.5f, 0.14f };
    // Half a capital's height below the centre puts the letters in the middle, and rounding sets
    // their foot on a whole px.
    engrave (g, centredOutline (name, type, plate.getCentreX(), std::round (plate.getCentreY() + type.capital / 2.0f)),
             { juce::Colour (0xff2a2018), 0.45f, 0.25f });
}

void drawSlot (juce::Graphics& g, juce::Rectangle<int> area, float lipLight)
{
    const auto hole = area.toFloat();
    // Half of the shorter side rounds the ends fully whichever way the slot lies: 40 × 8 px gives
    // a radius of 4.
    const auto corner = std::min (hole.getWidth(), hole.getHeight()) / 2.0f;
    g.setColour (juce::Colours::white.withAlpha (lipLight));
    // The lip is the same shape moved down and to the right; the hole drawn over it leaves just a
    // thin crescent.
    g.fillRoundedRectangle (hole.translated (0.5f, 0.75f), corner);
    g.setGradientFill (juce::ColourGradient::vertical (juce::Colour (0xff040404), juce::Colour (0xff15120f), hole));
    g.fillRoundedRectangle (hole, corner);
}

}
