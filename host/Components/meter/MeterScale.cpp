#include "host/Components/meter/MeterScale.h"

#include <juce_core/juce_core.h>

#include <algorithm>
#include <cmath>

namespace Vantor::Mirel
{

namespace
{

constexpr int lastStep = 55;

/** Returns the position of one of the 56 steps of the scale. The upper 24 are half as long again as the others. */
double positionOfStep (int step) noexcept
{
    return std::max (0, step <= 24 ? 267 - 6 * step : 123 - 4 * (step - 24)) / 267.0;
}

}

float meterScaleFromDecibels (double decibels) noexcept
{
    if (! std::isfinite (decibels) || decibels <= -lastStep)
        return 0.0f;

    if (decibels > -1.0)
        return 1.0f;

    // Between two whole decibels the bar continues the slope of the step above.
    const auto step = static_cast<int> (-decibels);
    const auto slope = positionOfStep (step - 1) - positionOfStep (step);
    return static_cast<float> (std::max (0.0, positionOfStep (step) + slope * (decibels + step)));
}

std::vector<MeterMark> getMeterMarks (int length)
{
    const auto numbers = length > 169 ? std::vector { 0, 3, 6, 9, 12, 16, 20, 24, 30, 36, 48, 60 }
                                      : std::vector { 0, 6, 12, 24, 40, 60 };
    std::vector<MeterMark> marks;

    for (int step = 0; step <= lastStep; ++step)
    {
        const auto db = step <= 50 ? step : 50 + 2 * (step - 50); // the last steps are 2 dB each here, but 1 dB for the bar
        const auto hasNumber = std::find (numbers.begin(), numbers.end(), db) != numbers.end();
        const auto position = std::round (positionOfStep (step) * 1000.0) / 1000.0;

        if (hasNumber || length > 250)
            marks.push_back ({ .y = juce::roundToInt (length * position), .dbBelowFullScale = db, .hasNumber = hasNumber });
    }

    return marks;
}

}
