#pragma once

#include <vector>

namespace Vantor::Mirel
{

/** Returns the position of a level on the meters, from 0 at the bottom to 1 at the top. Levels above -1 dB are at the top,
    infinite ones and NaN at the bottom.
*/
float meterScaleFromDecibels (double decibels) noexcept;

struct MeterMark
{
    int y; // px above the bottom
    int dbBelowFullScale;
    bool hasNumber;
};

/** Returns the marks of a scale, from the top down. The length is in px; longer scales have more marks. */
std::vector<MeterMark> getMeterMarks (int length);

}
