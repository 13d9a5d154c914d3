#pragma once

#include "artwork/drawing/shading/Materials.h"
#include "artwork/drawing/shading/Relief.h"

namespace Vantor::Drawing
{

/** A knob's radius as a share of its frame; the rest is left for shadow and scale. */
constexpr float knobRadiusShare = 0.32f;

/** The base of all knobs. It rotates the part but not the light; angles are clockwise from the top. */
class Knob : public Relief
{
public:
    explicit Knob (float angle) : cosine (std::cos (angle)), sine (std::sin (angle)) {}

protected:
    /** Transforms a point into the coordinates of the unrotated knob. */
    juce::Point<float> turnedBack (float x, float y) const noexcept { return { x * cosine + y * sine, y * cosine - x * sine }; }

private:
    const float cosine, sine;
};

/** A fluted grip on a skirt, with a brass cap. It is used for continuous controls. */
class BakeliteKnob final : public Knob
{
public:
    explicit BakeliteKnob (float angle, const Material& bodyToUse = bakelite) : Knob (angle), body (bodyToUse) {}

    static constexpr float heightAbovePlate = 0.40f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    const Material body;
};

/** Turned nickel in a ribbed ring. It is used for continuous controls. */
class MachinedKnob final : public Knob
{
public:
    enum class Finish
    {
        bright, // nickel
        dark // bakelite all over
    };

    explicit MachinedKnob (float angle, Finish finishToUse = Finish::bright) : Knob (angle), finish (finishToUse) {}

    static constexpr float heightAbovePlate = 0.42f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;

private:
    const Finish finish;
};

/** A bar on a disc. It is used for stepped controls. */
class PointerKnob final : public Knob
{
public:
    using Knob::Knob;
    static constexpr float heightAbovePlate = 0.40f;

    bool contains (float x, float y) const override;
    float height (float x, float y) const override;
    Surface surface (float x, float y) const override;
};

}
