#pragma once

#include "kit/vintage/RbjBiquad.h"

namespace Vantor
{

/** The channel strip's second-order filter: one channel, processed in blocks. It numbers its shapes in
    its own way, with high-pass and low-pass once with a slope and once always of the second order.
*/
class ChannelStripBiquad
{
public:
    enum Kind
    {
        slopeHighPass, // first order when the gain is exactly 6
        highPass,
        lowShelf,
        peak,
        highShelf,
        slopeLowPass, // first order when the gain is exactly 6
        lowPass,
        notch,
        bandPass,
        passThrough
    };

    ChannelStripBiquad (int kind, double sampleRate, float frequency, float gainDb, float q, bool enabled) noexcept;

    /** Clears the memory only when the kind changes. */
    void design (bool enabled, float frequency, float gainDb, float q, int kind) noexcept;

    void setSampleRate (double newRate) noexcept { filter.setSampleRate (newRate); }

    /** Leaves the destination alone while the filter is not enabled. Both may be the same buffer. */
    void process (const float* source, float* destination, int numSamples) noexcept { filter.process (source, destination, numSamples); }

    void reset() noexcept { filter.reset(); }
    bool isFinite() const noexcept { return filter.isFinite(); }

    const BiquadCoefficients& getCoefficients() const noexcept { return filter.getCoefficients(); }

private:
    RbjBiquad filter;
    int kind;
};

}
