#pragma once

#include <array>

/** Converts between the level of the mixer strip's fader, -60 to 6 dB, and its position, 0 to 1. The curve consists of
    ten straight lines.
*/
namespace Vantor::Rack::FaderLaw
{

struct Point
{
    double levelDb, position;
};

inline constexpr std::array<Point, 11> points { {
    { .levelDb = 6.0, .position = 134.0 / 134.0 },
    { .levelDb = 3.0, .position = 113.0 / 134.0 },
    { .levelDb = 0.0, .position = 95.0 / 134.0 },
    { .levelDb = -3.0, .position = 80.0 / 134.0 },
    { .levelDb = -6.0, .position = 68.0 / 134.0 },
    { .levelDb = -10.0, .position = 54.0 / 134.0 },
    { .levelDb = -15.0, .position = 41.0 / 134.0 },
    { .levelDb = -20.0, .position = 31.0 / 134.0 },
    { .levelDb = -30.0, .position = 17.0 / 134.0 },
    { .levelDb = -40.0, .position = 10.0 / 134.0 },
    { .levelDb = -60.0, .position = 0.0 },
} };

/** Converts a value from one column of the table to the other. Values outside the table count as its nearest end. */
constexpr double lookUp (double value, double Point::*from, double Point::*to) noexcept
{
    auto high = points.front();

    if (value >= high.*from)
        return high.*to;

    for (const auto& low : points)
    {
        if (value > low.*from)
            return low.*to + (value - low.*from) / (high.*from - low.*from) * (high.*to - low.*to);

        high = low;
    }

    return points.back().*to;
}

constexpr double toPosition (double levelDb) noexcept
{
    return lookUp (levelDb, &Point::levelDb, &Point::position);
}

constexpr double toDecibels (double position) noexcept
{
    return lookUp (position, &Point::position, &Point::levelDb);
}

}
