#pragma once

#include "kit/tube/tables/LeastSquares.h"

namespace Vantor::Tables
{

/** Leads a model through measured points: what it lacks there, spread smoothly over their surroundings. */
class Correction
{
public:
    struct Point
    {
        Numbers place;
        Numbers missing; // what to add to each of the model's values there
    };

    /** @param reach  how far a point is felt, in units of its place */
    Correction (std::vector<Point> measuredPoints, double reach);

    Numbers at (const Numbers& place) const;

private:
    double nearness (const Numbers& a, const Numbers& b) const;

    const std::vector<Point> points;
    const double reach;
    std::vector<Numbers> weights; // for each value, of each point
};

}
