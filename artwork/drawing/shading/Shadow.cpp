/*
 * Makes shadows and glows out of a part's own picture. Its opacity is copied into a mask with room
 * around it, blurred, coloured and drawn below the place of the part. The caller must therefore
 * render the part first but draw it last, as placePart does. Masks are in stored pixels, while
 * positions and radii arrive in px.
 */
#include "artwork/drawing/shading/Shadow.h"

#include "artwork/drawing/Faceplate.h"

#include <cmath>

namespace Vantor::Drawing
{

Mask::Mask (int widthToUse, int heightToUse)
    : width (widthToUse), height (heightToUse), values (static_cast<size_t> (widthToUse * heightToUse))
{
}

Mask Mask::fromOpacity (const juce::Image& image, int margin)
{
    Mask mask (image.getWidth() + 2 * margin, image.getHeight() + 2 * margin);

    for (int y = 0; y < image.getHeight(); ++y)
        for (int x = 0; x < image.getWidth(); ++x)
            mask.at (x + margin, y + margin) = image.getPixelAt (x, y).getFloatAlpha();

    return mask;
}

void Mask::blur (float radius)
{
    // Three box blurs in a row come close to a Gaussian. Rows and columns are handled by the same
    // function, with the two steps exchanged.
    for (int i = 0; i < 3; ++i)
    {
        blurLines (radius, height, width, width, 1);
        blurLines (radius, width, 1, height, width);
    }
}

void Mask::blurLines (float radius, int numLines, int lineStep, int length, int pointStep)
{
    // The radius may be fractional, so the two outermost points are weighted by that fraction.
    const auto whole = static_cast<int> (radius);
    const auto share = radius - static_cast<float> (whole);
    // The weights add up to 2 * radius + 1. A radius of 2.5 takes five whole points and two
    // halves, which makes 6.
    const auto scale = 1.0f / (2.0f * radius + 1.0f);
    std::vector<float> line (static_cast<size_t> (length));

    for (int i = 0; i < numLines; ++i)
    {
        auto* first = values.data() + i * lineStep;

        // The line is copied because the results overwrite it while later points still need the
        // old values.
        for (int j = 0; j < length; ++j)
            line[static_cast<size_t> (j)] = first[j * pointStep];

        const auto value = [&] (int j) { return juce::isPositiveAndBelow (j, length) ? line[static_cast<size_t> (j)] : 0.0f; };

        auto sum = 0.0f;

        // The sum starts one point short, since each step adds the point that enters the window
        // and then drops the one that leaves. The work per point thus does not grow with the
        // radius.
        for (int j = -whole; j < whole; ++j)
            sum += value (j);

        for (int j = 0; j < length; ++j)
        {
            sum += value (j + whole);
            first[j * pointStep] = scale * (sum + share * (value (j - whole - 1) + value (j + whole + 1)));
            sum -= value (j - whole);
        }
    }
}

juce::Image Mask::toImage (juce::Colour colour) const
{
    juce::Image image (juce::Image::ARGB, width, height, true, juce::SoftwareImageType());
    const juce::Image::BitmapData pixels (image, juce::Image::BitmapData::writeOnly);

    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            pixels.setPixelColour (x, y, colour.withMultipliedAlpha (juce::jlimit (0.0f, 1.0f, at (x, y))));

    return image;
}

namespace
{

/** The part's outline, blurred and moved, in px. */
void drawBlurred (juce::Graphics& g, const juce::Image& part, juce::Point<float> position, float blurRadius, juce::Colour colour)
{
    constexpr auto scale = static_cast<float> (density);
    const auto blur = blurRadius * scale;
    // Each of the three passes reaches less than one pixel beyond the radius, so this margin holds
    // the whole blur and no edge is cut off.
    const auto margin = static_cast<int> (std::ceil (3.0f * blur)) + 3;
    auto mask = Mask::fromOpacity (part, margin);
    mask.blur (blur);

    // The mask is larger than the part by the margin, so it starts that much further up and left.
    const auto corner = position * scale - juce::Point<float> (1.0f, 1.0f) * static_cast<float> (margin);
    g.setOpacity (1.0f);
    g.drawImageTransformed (mask.toImage (colour), juce::AffineTransform::translation (corner).scaled (1.0f / scale));
}

}

void drawShadows (juce::Graphics& g, const juce::Image& part, juce::Point<float> position, float radius, const Shadow& cast)
{
    constexpr Shadow contact { 0.10f, 0.035f, 0.55f }; // without this contact shadow the part would seem to float

    // The offset points away from the lamp and grows with the height: at a radius of 28 px, a
    // height of 0.40 moves the shadow by about 4.0 and 6.9 px, but the contact shadow only by 1.0
    // and 1.7 px.
    for (const auto& shadow : { cast, contact })
        drawBlurred (g, part, position + juce::Point<float> (0.36f, 0.62f) * (shadow.height * radius), shadow.blur * radius,
                     juce::Colours::black.withAlpha (shadow.opacity));
}

void placePart (juce::Graphics& g, const Relief& relief, const Placement& frame, juce::Point<float> middle, const Shadow& shadow)
{
    constexpr auto scale = static_cast<float> (density);
    const auto picture = drawRelief (relief, frame, 4);
    // This puts the middle of the relief, which need not be the middle of its frame, on the given
    // point.
    const auto corner = middle - frame.middle / scale;

    drawShadows (g, picture, corner, frame.radius / scale, shadow);
    g.drawImageTransformed (picture, juce::AffineTransform::scale (1.0f / scale).translated (corner));
}

void drawGlow (juce::Graphics& g, const juce::Image& part, juce::Point<float> position, float blurRadius, juce::Colour colour)
{
    drawBlurred (g, part, position, blurRadius, colour);
}

}
