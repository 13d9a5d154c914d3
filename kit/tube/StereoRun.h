#pragma once

#include "kit/dsp/StereoFrame.h"
#include "kit/tube/TubeBiquad.h"

namespace Vantor
{

/** Runs a section on both channels at once for one block. The destructor writes the filter state back to the section.

    A section of first order has no b2 and no a2, and costs half as much.
*/
template <int order = 2>
class StereoRun
{
public:
    explicit StereoRun (TubeBiquad& sectionToRun) noexcept
        : section (sectionToRun),
          b0 (both (section.coefficients.b0)),
          b1 (both (section.coefficients.b1)),
          b2 (both (section.coefficients.b2)),
          a1 (both (section.coefficients.a1)),
          a2 (both (section.coefficients.a2))
    {
        const auto& [left, right] = section.memories;
        x1 = StereoFrame { left.x1, right.x1 };
        x2 = StereoFrame { left.x2, right.x2 };
        y1 = StereoFrame { left.y1, right.y1 };
        y2 = StereoFrame { left.y2, right.y2 };
    }

    ~StereoRun() noexcept
    {
        for (int channel = 0; channel < 2; ++channel)
            section.memories[static_cast<std::size_t> (channel)] = { x1[channel], x2[channel], y1[channel], y2[channel] };
    }

    StereoRun (const StereoRun&) = delete;
    StereoRun& operator= (const StereoRun&) = delete;

    StereoFrame operator() (StereoFrame x) noexcept
    {
        auto y = x * b0 + x1 * b1;

        if constexpr (order == 2)
        {
            y += x2 * b2;
            y += y2 * a2;
            x2 = x1;
            y2 = y1;
        }

        // The previous output is added last, so that the feedback path is only one addition long.
        x1 = x;
        y1 = y + y1 * a1;
        return y1;
    }

private:
    static StereoFrame both (double x) noexcept { return StereoFrame { x, x }; }

    TubeBiquad& section;
    const StereoFrame b0, b1, b2, a1, a2;
    StereoFrame x1, x2, y1, y2;
};

}
