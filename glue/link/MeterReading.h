#pragma once

#include <cstdint>

namespace Vantor
{

/** What one of an interface's meters shows, laid out as the control application sends it. */
struct MeterReading
{
    std::uint8_t clip = 0; // not 0 after an over
    float peakDb = 0.0f; // the held peak
    float levelDb = 0.0f;
};

static_assert (sizeof (MeterReading) == 12);

}
