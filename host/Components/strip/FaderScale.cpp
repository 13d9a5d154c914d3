/*
 * Converts between decibels and fader positions with one table for both directions, so a position
 * that came from a volume leads back to it, apart from rounding. The public functions differ only
 * in which column interpolate searches and which one it reads. formatVolumeText uses the same
 * limits for the text.
 */
#include "host/Components/strip/FaderScale.h"

#include "host/Components/strip/NumberText.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Mirel
{

namespace
{

struct Point
{
    double volumeDb, position;
};

// Both columns must fall strictly from top to bottom, because interpolate takes the first point
// that is not above its input. The first and last volumes must match maxVolumeDb and minVolumeDb.
// The steps are uneven: the 10 dB from 0 to -10 take about a third of the travel, the last 10 dB
// only 0.0337.
constexpr Point faderScale[] = {
    { .volumeDb = 6, .position = 1.0 },
    { .volumeDb = 5, .position = 0.9625 },
    { .volumeDb = 4, .position = 0.9176 },
    { .volumeDb = 3, .position = 0.8727 },
    { .volumeDb = 2, .position = 0.8277 },
    { .volumeDb = 1, .position = 0.7903 },
    { .volumeDb = 0, .position = 0.7453 },
    { .volumeDb = -1, .position = 0.7004 },
    { .volumeDb = -2, .position = 0.6554 },
    { .volumeDb = -3, .position = 0.6255 },
    { .volumeDb = -4, .position = 0.573 },
    { .volumeDb = -5, .position = 0.5281 },
    { .volumeDb = -6, .position = 0.4831 },
    { .volumeDb = -7, .position = 0.4682 },
    { .volumeDb = -8, .position = 0.4457 },
    { .volumeDb = -9, .position = 0.4232 },
    { .volumeDb = -10, .position = 0.4007 },
    { .volumeDb = -11, .position = 0.3783 },
    { .volumeDb = -12, .position = 0.3558 },
    { .volumeDb = -13, .position = 0.3333 },
    { .volumeDb = -14, .position = 0.3109 },
    { .volumeDb = -15, .position = 0.2959 },
    { .volumeDb = -16, .position = 0.2734 },
    { .volumeDb = -17, .position = 0.2509 },
    { .volumeDb = -18, .position = 0.2285 },
    { .volumeDb = -20, .position = 0.2135 },
    { .volumeDb = -22, .position = 0.191 },
    { .volumeDb = -24, .position = 0.176 },
    { .volumeDb = -27, .position = 0.1536 },
    { .volumeDb = -28, .position = 0.1386 },
    { .volumeDb = -30, .position = 0.1236 },
    { .volumeDb = -35, .position = 0.1011 },
    { .volumeDb = -40, .position = 0.0824 },
    { .volumeDb = -45, .position = 0.0562 },
    { .volumeDb = -50, .position = 0.0337 },
    { .volumeDb = -60, .position = 0.0 },
};

/** Interpolates linearly between the scale's points. Beyond its ends the first or the last point applies. */
double interpolate (double x, double Point::*from, double Point::*to) noexcept
{
    // NaN fails every comparison, so the search runs to the end and the last point applies, which
    // is the bottom.
    const auto* below = std::find_if (std::begin (faderScale), std::end (faderScale),
                                      [&] (const Point& point) { return point.*from <= x; });

    // This must come before the step back to the previous point, since the first one has none.
    if (below == std::begin (faderScale))
        return below->*to;

    const auto* above = below - 1;

    if (below == std::end (faderScale))
        return above->*to;

    // For -5.5 dB the points are -6 (0.4831) and -5 (0.5281), and the result is halfway, 0.5056.
    // An input that equals a point gives that point's value.
    return juce::jmap (x, below->*from, above->*from, below->*to, above->*to);
}

}

double faderPositionFromVolume (double volumeDb) noexcept
{
    return interpolate (volumeDb, &Point::volumeDb, &Point::position);
}

double volumeFromFaderPosition (double position) noexcept
{
    return interpolate (position, &Point::position, &Point::volumeDb);
}

juce::String formatVolumeText (double volumeDb)
{
    // Exactly -60 and NaN fail the test and show as minus infinity. A stored 7 shows as "6.0".
    return volumeDb > minVolumeDb ? formatTenths (std::min (volumeDb, maxVolumeDb))
                                  : juce::String::fromUTF8 ("-\xe2\x88\x9e");
}

}
