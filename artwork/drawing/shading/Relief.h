#pragma once

#include "artwork/drawing/shading/Light.h"

namespace Vantor::Drawing
{

/** A solid part, described by its height above the plate. All lengths are radii of the part, from its middle. */
class Relief
{
public:
    virtual ~Relief() = default;

    virtual bool contains (float x, float y) const = 0;
    virtual float height (float x, float y) const = 0;
    virtual Surface surface (float x, float y) const = 0;
};

/** Returns the point at which light on its way to (x, y) passes this height. If the part covers that point, (x, y) is in
    shadow.
*/
inline juce::Point<float> towardsLamp (float x, float y, float height) noexcept
{
    return { x - 0.36f * height, y - 0.62f * height };
}

/** Where a relief lies in its picture, in stored pixels. */
struct Placement
{
    int width = 0, height = 0;
    juce::Point<float> middle;
    float radius = 0.0f;

    /** In the middle of a square frame. */
    static Placement centred (int size, float radiusShare)
    {
        const auto half = static_cast<float> (size) / 2.0f;
        return { size, size, { half, half }, radiusShare * static_cast<float> (size) };
    }
};

/** Draws the relief under the light, without its shadow. Each pixel is the mean of samples × samples points. */
juce::Image drawRelief (const Relief&, const Placement&, int samples);

}
