/*
 * Keeps a ring of levels scaled to 0 to 1, and counts how many silent pushes it takes until the
 * last sound has been overwritten.
 */
#include "kit/displays/LevelHistory.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr float range = 40.0f;

}

void LevelHistory::resetHistory (int newLength)
{
    // At least one point, so that the modulo never divides by zero.
    points.assign (static_cast<std::size_t> (std::max (1, newLength)), {});
    start = 0;
    pointsUntilFlat = 0;
}

void LevelHistory::pushLevels (const LevelPoint& levels)
{
    const Point point { normalisedLevel (20.0f * std::log10 (levels.inputPeak), range),
                        normalisedLevel (20.0f * std::log10 (levels.outputPeak), range),
                        normalisedLevel (levels.gainDb, range) };

    points[start] = point;
    start = (start + 1) % points.size();

    if (point.input > 0.0f || point.output > 0.0f || point.gain < 1.0f)
        pointsUntilFlat = getLength();
    else if (pointsUntilFlat > 0)
        --pointsUntilFlat;
}

float normalisedLevel (float decibels, float rangeDb) noexcept
{
    // Silence arrives as minus infinity and gives 0; -10 dB in a range of 40 gives 30 / 40 = 0.75.
    return std::isfinite (decibels) ? (std::clamp (decibels, -rangeDb, 0.0f) + rangeDb) / rangeDb : 0.0f;
}

}
