#pragma once

#include "kit/tube/tables/LeastSquares.h"

namespace Vantor::Tables
{

/** Makes a model pass through measured points, by spreading its error at each point smoothly over the surroundings. */
class Correction
{
public:
    struct Point
    {
        Numbers place;
        Numbers missing; // what to add to each of the model's values there
    };

    /** @param reach  the distance over which a point has influence, in the units of Point::place */
    Correction (std::vector<Point> measuredPoints, double reach);

    Numbers at (const Numbers& place) const;

private:
    double nearness (const Numbers& a, const Numbers& b) const;

    const std::vector<Point> points;
    const double reach;
    std::vector<Numbers> weights; // one weight per point, for each of the model's values
};

}
