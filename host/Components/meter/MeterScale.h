#pragma once

#include <vector>

namespace Vantor::Mirel
{

/** Where a level stands on the meters, from 0 at the bottom to 1 at the top. The top stands for everything above -1 dB; what
    is not finite reads as empty.
*/
float meterScaleFromDecibels (double decibels) noexcept;

struct MeterMark
{
    int y; // px above the bottom
    int dbBelowFullScale;
    bool hasNumber;
};

/** The marks of a scale that is so many px long, from the top. A longer one has more of them. */
std::vector<MeterMark> getMeterMarks (int length);

}
