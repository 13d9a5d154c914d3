#pragma once

#include <span>

/** Where the needle of a NeedleMeter points. The artwork program draws the faces' marks from the same tables. */
namespace Vantor::NeedleScale
{

struct Point
{
    float levelDb;
    float angle; // in degrees clockwise from upright
};

inline constexpr Point outputLevel[] = {
    { .levelDb = -24.0f, .angle = -54.6f },
    { .levelDb = -12.0f, .angle = -32.0f },
    { .levelDb = -6.0f, .angle = -3.0f },
    { .levelDb = -3.0f, .angle = 20.4f },
    { .levelDb = -2.0f, .angle = 30.2f },
    { .levelDb = -1.0f, .angle = 40.8f },
    { .levelDb = 0.0f, .angle = 51.8f },
};

inline constexpr Point gainReduction[] = {
    { .levelDb = -24.0f, .angle = -54.6f },
    { .levelDb = -20.0f, .angle = -51.8f },
    { .levelDb = -10.0f, .angle = -39.0f },
    { .levelDb = -7.0f, .angle = -30.1f },
    { .levelDb = -5.0f, .angle = -21.4f },
    { .levelDb = -3.0f, .angle = -8.8f },
    { .levelDb = -2.0f, .angle = -1.0f },
    { .levelDb = -1.0f, .angle = 8.8f },
    { .levelDb = 0.0f, .angle = 18.5f },
    { .levelDb = 1.0f, .angle = 30.2f },
    { .levelDb = 2.0f, .angle = 40.8f },
    { .levelDb = 3.0f, .angle = 51.8f },
};

/** The pivot's distance from the top of the face, in face heights. It lies below the face. */
inline constexpr float pivotDepth = 1.158f;

/** Interpolates linearly between the scale's points, and clamps at the first and the last. */
constexpr float getAngle (std::span<const Point> scale, float levelDb) noexcept
{
    if (! (levelDb > scale.front().levelDb))
        return scale.front().angle;

    for (std::size_t i = 1; i < scale.size(); ++i)
        if (const auto& low = scale[i - 1], &high = scale[i]; levelDb < high.levelDb)
            return low.angle + (high.angle - low.angle) * (levelDb - low.levelDb) / (high.levelDb - low.levelDb);

    return scale.back().angle;
}

}
