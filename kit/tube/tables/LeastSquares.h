#pragma once

#include <functional>
#include <vector>

namespace Vantor::Tables
{

using Numbers = std::vector<double>;

/** Solves a system of linear equations; each row ends with its right side. */
Numbers solve (std::vector<Numbers> equations);

/** Finds the parameters that minimise the sum of squared residuals, starting from the given ones (Levenberg-Marquardt). */
Numbers minimise (const std::function<Numbers (const Numbers& parameters)>& residuals, Numbers parameters);

}
