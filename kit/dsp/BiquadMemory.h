#pragma once

#include "kit/dsp/Cookbook.h"

#include <cmath>

namespace Vantor
{

/** What a second-order section remembers of one channel: direct form I, single precision. */
struct BiquadMemory
{
    float x1 = 0.0f, x2 = 0.0f;
    float y1 = 0.0f, y2 = 0.0f;

    float process (const BiquadCoefficients& c, float x) noexcept
    {
        // The last output comes last, so that the recursion waits for one addition only.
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
