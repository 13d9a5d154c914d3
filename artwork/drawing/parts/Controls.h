#pragma once

#include "artwork/drawing/shading/Relief.h"
#include "artwork/drawing/shading/Sweep.h"

namespace Vantor::Drawing
{

/** A toggle switch: a chrome handle in a nickel nut, whose radius is the unit. */
class Lever final : public Relief
{
public:
    /** The tip's place and radius in radii of the nut. In the middle position it points at the viewer. */
    Lever (juce::Point<float> tip, float tipRadius);

    static constexpr float heightAbovePlate = 0.85f, shadowBlur = 0.22f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    Sweep handle;
};

/** A red pilot lamp behind a glass dome. Its radius is the bezel's. */
class PilotLamp final : public Relief
{
public:
    explicit PilotLamp (bool shouldBeLit) : isLit (shouldBeLit) {}

    static constexpr float radiusShare = 0.165f, smallRadiusShare = 0.30f; // as a share of the frame's size
    static constexpr float heightAbovePlate = 0.30f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    const bool isLit;
};

/** The light that a lit lamp throws on the plate around it, out to the edge of its square frame. */
void drawLampHalo (juce::Graphics&, juce::Rectangle<float> frame);

/** A square button that glows. Its unit is half the frame's side. */
class PushButton final : public Relief
{
public:
    explicit PushButton (bool shouldBeLit) : isLit (shouldBeLit) {}

    static constexpr float radiusShare = 0.36f; // as a share of the image's size
    static constexpr float heightAbovePlate = 0.30f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    const bool isLit;
};

/** A slotted screw. No two of a plate are turned alike. */
class Screw final : public Relief
{
public:
    explicit Screw (float angle) : cosine (std::cos (angle)), sine (std::sin (angle)) {}

    static constexpr float heightAbovePlate = 0.25f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    float fromSlot (float x, float y) const noexcept { return std::abs (x * sine - y * cosine); }

    const float cosine, sine;
};

}
