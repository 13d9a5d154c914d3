#pragma once

#include <array>
#include <cstddef>

namespace Vantor
{

/** The table's dimensions: high boost frequency, high attenuation frequency, high boost, high attenuation, bandwidth. */
constexpr std::array<std::size_t, 5> rtv2cTableSize { 7, 3, 6, 6, 5 };

/** Bandwidth and linear gain of the high boost's bell; time constant in seconds and depth of the high attenuation. */
extern const std::array<float, 4> rtv2cTable[3780];

}
