/*
 * Turns a relief into a picture by asking it, at several points in each pixel, whether it is
 * there, how steep it is and what it is made of. The answers go to illuminate, and the mean
 * becomes the pixel.
 */
#include "artwork/drawing/shading/Relief.h"

namespace Vantor::Drawing
{

juce::Image drawRelief (const Relief& relief, const Placement& placement, int samples)
{
    constexpr auto step = 0.002f; // step for the numerical derivative
    juce::Image image (juce::Image::ARGB, placement.width, placement.height, true, juce::SoftwareImageType());
    const juce::Image::BitmapData pixels (image, juce::Image::BitmapData::writeOnly);
    const auto numSamples = static_cast<float> (samples * samples);

    for (int row = 0; row < placement.height; ++row)
    {
        for (int column = 0; column < placement.width; ++column)
        {
            Light sum;
            auto covered = 0.0f;

            for (int i = 0; i < samples * samples; ++i)
            {
                const auto line = i / samples;
                const auto across = (static_cast<float> (i - line * samples) + 0.5f) / static_cast<float> (samples);
                const auto down = (static_cast<float> (line) + 0.5f) / static_cast<float> (samples);
                // With 4 samples, point 5 is the second in the second line and lies at 0.375 of
                // the pixel in both directions.
                const auto x = (static_cast<float> (column) + across - placement.middle.x) / placement.radius;
                const auto y = (static_cast<float> (row) + down - placement.middle.y) / placement.radius;

                if (! relief.contains (x, y))
                    continue;

                // The slope is measured from both sides, so a relief's height must also make sense
                // slightly outside its outline.
                const auto dx = (relief.height (x + step, y) - relief.height (x - step, y)) / (2.0f * step);
                const auto dy = (relief.height (x, y + step) - relief.height (x, y - step)) / (2.0f * step);
                sum = sum + illuminate (relief.surface (x, y), x, y, dx, dy);
                covered += 1.0f;
            }

            // The colour is the mean of the covered points only, and the uncovered ones just lower
            // the opacity. With 8 of 16 points covered the pixel is half transparent but not
            // darker. Other pixels stay clear.
            if (covered > 0.0f)
                pixels.setPixelColour (column, row, (sum * (1.0f / covered)).toColour (covered / numSamples));
        }
    }

    return image;
}

}
