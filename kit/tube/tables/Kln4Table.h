#pragma once

#include <array>
#include <cstddef>

namespace Vantor
{

/** The table's dimensions: low frequency, low boost, mid frequency, mid cut. */
constexpr std::array<std::size_t, 4> kln4TableSize { 5, 6, 11, 6 };

/** Frequency in Hz, bandwidth and linear gain of the low boost's bell, then of the mid cut's. */
extern const std::array<float, 6> kln4Table[1980];

}
