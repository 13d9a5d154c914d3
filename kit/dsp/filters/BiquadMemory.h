#pragma once

#include "kit/dsp/filters/Cookbook.h"

#include <cmath>

namespace Vantor
{

/** The state of a second-order section for one channel, in direct form I. */
template <typename Number>
struct BiquadMemory
{
    Number x1 = 0, x2 = 0;
    Number y1 = 0, y2 = 0;

    Number process (const BiquadCoefficients& c, Number x) noexcept
    {
        // The previous output is added last, so that the feedback path is only one addition long.
        const auto y = x * c.b0 + x1 * c.b1 + x2 * c.b2 + y2 * c.a2 + y1 * c.a1;

        x2 = x1;
        x1 = x;
        y2 = y1;
        y1 = y;
        return y;
    }

    bool isFinite() const noexcept { return std::isfinite (x1 + x2 + y1 + y2); }
};

}
