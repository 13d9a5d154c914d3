/*
 * Solves dense linear systems by elimination, and uses that to fit parameters to non-linear
 * residuals. minimise linearises the residuals around the current parameters, lets solve find a
 * step, and keeps the step only if the sum of squares falls.
 */
#include "kit/tube/tables/LeastSquares.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Vantor::Tables
{

namespace
{

double dot (const Numbers& a, const Numbers& b)
{
    return std::inner_product (a.begin(), a.end(), b.begin(), 0.0);
}

}

Numbers solve (std::vector<Numbers> rows)
{
    const auto size = rows.size();

    for (std::size_t i = 0; i < size; ++i)
    {
        // The largest remaining entry becomes the divisor, which avoids a zero on the diagonal
        // where possible and limits rounding errors. If the whole column is zero, the system is
        // singular and the divisions give non-finite results.
        const auto pivot = std::max_element (rows.begin() + static_cast<std::ptrdiff_t> (i), rows.end(), [i] (const auto& a, const auto& b) {
            return std::abs (a[i]) < std::abs (b[i]);
        });
        std::swap (rows[i], *pivot);

        for (std::size_t other = 0; other < size; ++other)
        {
            if (other == i)
                continue;

            const auto factor = rows[other][i] / rows[i][i];

            // Columns before i are already zero in the pivot row.
            for (std::size_t column = i; column <= size; ++column)
                rows[other][column] -= factor * rows[i][column];
        }
    }

    Numbers result;

    for (std::size_t i = 0; i < size; ++i)
        result.push_back (rows[i][size] / rows[i][i]);

    return result;
}

Numbers minimise (const std::function<Numbers (const Numbers&)>& residuals, Numbers parameters)
{
    constexpr auto step = 1e-6;
    const auto size = parameters.size();

    auto errors = residuals (parameters);
    auto damping = 1e-3;

    for (int round = 0; round < 200 && damping < 1e9; ++round)
    {
        std::vector<Numbers> slopes;

        for (std::size_t i = 0; i < size; ++i)
        {
            auto moved = parameters;
            moved[i] += step;
            auto slope = residuals (moved);

            // A forward difference, so residuals must return the same number of values in the same
            // order on each call.
            for (std::size_t k = 0; k < slope.size(); ++k)
                slope[k] = (slope[k] - errors[k]) / step;

            slopes.push_back (std::move (slope));
        }

        std::vector<Numbers> equations (size, Numbers (size + 1));

        for (std::size_t i = 0; i < size; ++i)
        {
            // Damping enlarges only the diagonal: a large value shortens the step, a small one
            // approaches Gauss-Newton.
            for (std::size_t k = 0; k < size; ++k)
                equations[i][k] = dot (slopes[i], slopes[k]) * (i == k ? 1.0 + damping : 1.0);

            equations[i][size] = -dot (slopes[i], errors);
        }

        const auto change = solve (equations);
        auto moved = parameters;
        std::transform (moved.begin(), moved.end(), change.begin(), moved.begin(), std::plus<>());

        auto newErrors = residuals (moved);

        // A NaN or infinite new sum fails this test too, so a step from a singular system is
        // dropped and the damping rises.
        if (dot (newErrors, newErrors) < dot (errors, errors))
        {
            parameters = std::move (moved);
            errors = std::move (newErrors);
            damping *= 0.1;

            // The square of the step's length, so the search ends once an accepted step is shorter
            // than 1e-9.
            if (dot (change, change) < 1e-18)
                break;
        }
        else
        {
            damping *= 10.0;
        }
    }

    return parameters;
}

}
