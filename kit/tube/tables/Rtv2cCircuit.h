#pragma once

#include <array>
#include <vector>

namespace Vantor::Tables
{

/** The rows of rtv2cTable, from a model of the passive circuit. */
std::vector<std::array<double, 4>> makeRtv2cTable();

}
