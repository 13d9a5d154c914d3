/*
 * Draws a small icon for a filter type from the response of a real filter. curveFor chooses
 * settings that fit the curve into the icon, drawFilterIcon samples the filter along a logarithmic
 * frequency axis, and the resulting path is stroked and, for a selected icon, also filled.
 */
#include "artwork/drawing/FilterIcon.h"

#include "artwork/drawing/Faceplate.h"

#include <cmath>
#include <complex>

namespace Vantor::Drawing
{

namespace
{

// The curve's box leaves 5 px on either side of a 32 px icon and 3.5 px above and below in its 18
// px.
constexpr float left = 5.0f, width = 22.0f, top = 3.5f, height = 11.0f;

/** The filter settings for an icon, the y at which the gain is 1, and the px per unit of gain. */
struct Curve
{
    float frequency, gain, q;
    float unityY, scale;
};

Curve curveFor (BiquadType type)
{
    switch (type)
    {
        case BiquadType::highPass:
            return { .frequency = 215.0f, .gain = 12.0f, .q = 0.65f, .unityY = top + 0.75f, .scale = 10.0f };
        case BiquadType::lowPass:
            return { .frequency = 1850.0f, .gain = 12.0f, .q = 0.65f, .unityY = top + 0.75f, .scale = 10.0f };
        case BiquadType::lowShelf:
            return { .frequency = 632.0f, .gain = 6.0f, .q = 1.0f, .unityY = top + 8.75f, .scale = 7.5f };
        case BiquadType::highShelf:
            return { .frequency = 632.0f, .gain = 6.0f, .q = 1.0f, .unityY = top + 8.75f, .scale = 7.5f };
        case BiquadType::notch:
            return { .frequency = 632.0f, .gain = 0.0f, .q = 1.7f, .unityY = top + 0.75f, .scale = 9.5f };
        case BiquadType::peak:
        case BiquadType::bandPass:
        case BiquadType::off:
            break;
    }

    // Used for peak, bandPass and off. A response of 2 lies at top + 0.75 and one of 1 at top +
    // 10.25, so the curve uses most of the height.
    return { .frequency = 632.0f, .gain = 6.0f, .q = 1.4f, .unityY = top + 10.25f, .scale = 9.5f };
}

}

juce::Image drawFilterIcon (BiquadType type, juce::Colour colour, bool isSelected)
{
    const auto curve = curveFor (type);
    // The high sample rate keeps the drawn range far below half the rate, where the curve would be
    // distorted.
    const Biquad filter (type, 192000.0, curve.frequency, curve.gain, curve.q, true);
    juce::Path line;

    for (auto x = 0.0f; x <= width; x += 0.25f)
    {
        // The axis runs from 110 Hz to 3630 Hz. Its middle, 110 times the root of 33, is about 632
        // Hz, the frequency that curveFor uses for centred shapes.
        const auto response = filter.getResponse (110.0 * std::pow (33.0, static_cast<double> (x / width)));
        // Linear gain, not decibels, sets the height; y grows downwards, hence the minus.
        const auto y = curve.unityY - curve.scale * (static_cast<float> (std::abs (response)) - 1.0f);

        if (x == 0.0f)
            line.startNewSubPath (left + x, y);
        else
            line.lineTo (left + x, y);
    }

    Canvas canvas (32, 18, false);

    if (isSelected)
    {
        // A copy is closed along the bottom, so that the line itself stays open and is stroked
        // without the box's sides.
        auto area = line;
        area.lineTo (left + width, top + height);
        area.lineTo (left, top + height);
        area.closeSubPath();
        canvas.g.setColour (colour.withAlpha (0.28f));
        canvas.g.fillPath (area);
    }

    canvas.g.setColour (colour);
    canvas.g.strokePath (line, { 1.5f, juce::PathStrokeType::curved, juce::PathStrokeType::rounded });
    return canvas.image;
}

}
