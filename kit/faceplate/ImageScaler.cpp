/*
 * Shrinks an image to the exact number of physical pixels it will cover, then draws that copy. The
 * draw method decides whether shrinking is worthwhile and keeps one result for repeated paints.
 * The shrink function works in two passes: mixRows blends source rows into one row of floats, then
 * the taps for each column blend that row into finished pixels. Taps supplies the weights for both
 * directions.
 */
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
    // Both branches give 0 at distance 1, so the curve has no step there. Between 1 and 2 it is
    // negative, for example -0.0625 at 1.5, which keeps edges crisp but can push sums outside 0 to
    // 255.
    const auto d = std::abs (distance);

    if (d < 1.0f)
        return (1.5f * d - 2.5f) * d * d + 1.0f;

    return d < 2.0f ? ((2.5f - 0.5f * d) * d - 4.0f) * d + 2.0f : 0.0f;
}

/** The source pixels and weights that make one pixel of a downscaled row or column. */
struct Taps
{
    Taps (int pixel, int sourceLength, int length)
    {
        const auto ratio = static_cast<float> (sourceLength) / static_cast<float> (length);
        // Pixel centres are aligned, not corners. Shrinking 300 pixels to 100 gives a ratio of 3,
        // so pixel 10 has its centre at 10.5 * 3 - 0.5 = 31 and takes source pixels 25 to 36.
        const auto centre = (static_cast<float> (pixel) + 0.5f) * ratio - 0.5f;
        first = std::max (0, static_cast<int> (std::ceil (centre - 2.0f * ratio)));
        auto sum = 0.0f;

        for (int i = first; i < sourceLength && static_cast<float> (i) < centre + 2.0f * ratio; ++i)
            sum += weights.emplace_back (kernel ((static_cast<float> (i) - centre) / ratio));

        // The weights are scaled to a sum of 1, so brightness holds even at the borders, where
        // part of the kernel is cut off.
        for (auto& weight : weights)
            weight /= sum;
    }

    int first;
    std::vector<float> weights;
};

/** Mixes the rows that make one row of the smaller image, byte by byte. */
void mixRows (const juce::Image::BitmapData& from, const Taps& taps, std::vector<float>& mixed) noexcept
{
    const auto numBytes = static_cast<std::size_t> (from.width) * static_cast<std::size_t> (from.pixelStride);
    std::fill (mixed.begin(), mixed.end(), 0.0f);
    auto y = taps.first;

    for (const auto weight : taps.weights)
    {
        const auto* bytes = from.getLinePointer (y++);

        for (std::size_t i = 0; i < numBytes; ++i)
            mixed[i] += weight * static_cast<float> (bytes[i]);
    }
}

juce::Image shrink (const juce::Image& image, int width, int height)
{
    // The pixels are left uncleared, because the loops below write all of them.
    juce::Image result (image.getFormat(), width, height, false, juce::SoftwareImageType());
    const juce::Image::BitmapData from (image, juce::Image::BitmapData::readOnly);
    const juce::Image::BitmapData to (result, juce::Image::BitmapData::writeOnly);
    const auto hasOpacity = image.isARGB();

    std::vector<Taps> columns;
    columns.reserve (static_cast<std::size_t> (width));

    for (int x = 0; x < width; ++x)
        columns.emplace_back (x, from.width, width);

    // Four colour channels are always mixed at once, even if the pixel format has fewer.
    constexpr std::size_t numChannels = 4;
    // There is room for four floats per pixel and one pixel more, so reading four channels at the
    // last pixel of a narrower format stays inside the buffer.
    std::vector<float> mixed (static_cast<std::size_t> (from.width + 1) * numChannels);

    for (int y = 0; y < height; ++y)
    {
        mixRows (from, { y, from.height, height }, mixed);
        auto* target = to.getLinePointer (y);

        for (const auto& taps : columns)
        {
            // Starting at 0.5 makes the truncating casts below round to the nearest whole number.
            std::array<float, numChannels> sum { 0.5f, 0.5f, 0.5f, 0.5f };
            const auto* pixel = mixed.data() + static_cast<std::ptrdiff_t> (taps.first) * from.pixelStride;

            for (const auto weight : taps.weights)
            {
                for (std::size_t i = 0; i < numChannels; ++i)
                    sum[i] += weight * pixel[i];

                pixel += from.pixelStride;
            }

            // The colours are premultiplied, so they must not exceed the alpha value.
            const auto limit = hasOpacity ? std::clamp (static_cast<int> (sum[juce::PixelARGB::indexA]), 0, 255) : 255;

            for (int i = 0; i < to.pixelStride; ++i)
                *target++ = static_cast<juce::uint8> (std::clamp (static_cast<int> (sum[static_cast<std::size_t> (i)]), 0, limit));
        }
    }

    return result;
}

}

void ImageScaler::draw (juce::Graphics& g, const juce::Image& image, juce::Rectangle<float> area)
{
    // The target is measured in physical pixels: an area 60 wide at a scale of 2 needs 120.
    const auto scale = g.getInternalContext().getPhysicalPixelScaleFactor();
    const auto size = (area.withZeroOrigin() * scale).toNearestInt();
    const auto isSmaller = size.getWidth() < image.getWidth() && size.getHeight() < image.getHeight();

    // An empty size would mean a division by zero in Taps. Enlarging, or shrinking in one
    // direction only, is left to the framework, as is exactly half, such as 200 to 100.
    if (size.isEmpty() || ! isSmaller || size * 2 == image.getBounds())
    {
        g.drawImage (image, area);
        return;
    }

    // Comparing images tells whether they share the same pixel data, not whether they look alike.
    // Drawing pixels into the same image later would therefore not renew the copy.
    if (source != image || shrunk.getBounds() != size)
    {
        source = image;
        shrunk = shrink (image, size.getWidth(), size.getHeight());
    }

    g.drawImage (shrunk, area);
}

}
