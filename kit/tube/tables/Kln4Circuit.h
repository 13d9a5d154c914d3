#pragma once

#include <array>
#include <vector>

namespace Vantor::Tables
{

/** The rows of kln4Table, from a model of the passive circuit. */
std::vector<std::array<double, 6>> makeKln4Table();

}
