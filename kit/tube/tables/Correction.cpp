/*
 * Interpolates scattered corrections with a sum of Gaussian bumps, one centred on each measured
 * point. The constructor solves for their weights, and at() adds them up for a place.
 */
#include "kit/tube/tables/Correction.h"

#include <cmath>

namespace Vantor::Tables
{

Correction::Correction (std::vector<Point> measuredPoints, double reachToUse) : points (std::move (measuredPoints)), reach (reachToUse)
{
    // Needs at least one point and distinct places: two points at one place give equal rows, which
    // cannot be solved.
    for (std::size_t value = 0; value < points.front().missing.size(); ++value)
    {
        std::vector<Numbers> equations;

        for (const auto& point : points)
        {
            auto& equation = equations.emplace_back();

            for (const auto& other : points)
                equation.push_back (nearness (point.place, other.place));

            equation.push_back (point.missing[value]);
        }

        weights.push_back (solve (std::move (equations)));
    }
}

double Correction::nearness (const Numbers& a, const Numbers& b) const
{
    auto square = 0.0;

    for (std::size_t i = 0; i < a.size(); ++i)
        square += (a[i] - b[i]) * (a[i] - b[i]);

    // This is 1 at the point itself, about 0.37 at a distance of reach and 0.02 at twice that, so
    // the correction fades to 0 far away.
    return std::exp (-square / (reach * reach));
}

Numbers Correction::at (const Numbers& place) const
{
    Numbers result;

    for (const auto& weight : weights)
    {
        auto sum = 0.0;

        for (std::size_t i = 0; i < points.size(); ++i)
            sum += weight[i] * nearness (place, points[i].place);

        result.push_back (sum);
    }

    return result;
}

}
