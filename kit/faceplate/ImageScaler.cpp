#include "kit/faceplate/ImageScaler.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace Vantor
{

namespace
{

/** The Catmull-Rom kernel, which reaches two pixels to each side. */
float kernel (float distance) noexcept
{
    const auto d = std::abs (distance);

    if (d < 1.0f)
        return (1.5f * d - 2.5f) * d * d + 1.0f;

    return d < 2.0f ? ((2.5f - 0.5f * d) * d - 4.0f) * d + 2.0f : 0.0f;
}

/** What one pixel of a shortened line is made of. */
struct Taps
{
    Taps (int pixel, int sourceLength, int length)
    {
        const auto ratio = static_cast<float> (sourceLength) / static_cast<float> (length);
        const auto centre = (static_cast<float> (pixel) + 0.5f) * ratio - 0.5f;
        first = std::max (0, static_cast<int> (std::ceil (centre - 2.0f * ratio)));
        auto sum = 0.0f;

        for (int i = first; i < sourceLength && static_cast<float> (i) < centre + 2.0f * ratio; ++i)
            sum += weights.emplace_back (kernel ((static_cast<float> (i) - centre) / ratio));

        for (auto& weight : weights)
            weight /= sum;
    }

    int first;
    std::vector<float> weights;
};

/** Shortens the rows of an ARGB image and makes them the columns of the result. Done twice, it shrinks the image. */
juce::Image shortenAndTranspose (const juce::Image& image, int length)
{
    juce::Image result (juce::Image::ARGB, image.getHeight(), length, false);
    const juce::Image::BitmapData from (image, juce::Image::BitmapData::readOnly);
    const juce::Image::BitmapData to (result, juce::Image::BitmapData::writeOnly);

    for (int x = 0; x < length; ++x)
    {
        const Taps taps (x, image.getWidth(), length);

        for (int y = 0; y < image.getHeight(); ++y)
        {
            std::array<float, 4> sum { 0.5f, 0.5f, 0.5f, 0.5f };
            const auto* pixel = from.getPixelPointer (taps.first, y);

            for (const auto weight : taps.weights)
                for (auto& channel : sum)
                    channel += weight * static_cast<float> (*pixel++);

            // The colours are multiplied by their opacity, and must not overshoot it.
            const auto opacity = juce::jlimit (0.0f, 255.0f, sum[juce::PixelARGB::indexA]);
            auto* target = to.getPixelPointer (y, x);

            for (const auto channel : sum)
                *target++ = static_cast<juce::uint8> (juce::jlimit (0.0f, opacity, channel));
        }
    }

    return result;
}

}

void ImageScaler::draw (juce::Graphics& g, const juce::Image& image, juce::Rectangle<float> area)
{
    const auto scale = g.getInternalContext().getPhysicalPixelScaleFactor();
    const auto size = (area.withZeroOrigin() * scale).toNearestInt();
    const auto isSmaller = size.getWidth() < image.getWidth() && size.getHeight() < image.getHeight();

    if (size.isEmpty() || ! isSmaller || size * 2 == image.getBounds())
    {
        g.drawImage (image, area);
        return;
    }

    if (source != image || shrunk.getBounds() != size)
    {
        source = image;
        shrunk = shortenAndTranspose (image.convertedToFormat (juce::Image::ARGB), size.getWidth());
        shrunk = shortenAndTranspose (shrunk, size.getHeight());
    }

    g.drawImage (shrunk, area);
}

}
