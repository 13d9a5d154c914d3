#pragma once

#include "kit/dsp/BiquadMemory.h"

namespace Vantor
{

/** A second-order filter of one channel that keeps its own settings. */
class RbjBiquad
{
public:
    /** The numbers that the vintage effects know the shapes by. */
    enum Kind
    {
        highPass,
        lowShelf,
        peak,
        highShelf,
        lowPass,
        notch,
        bandPass,
        passThrough
    };

    /** @param gainDb  the slope for highPass and lowPass: exactly 6 designs the first-order form
        @param q       the slope S of a shelf
    */
    RbjBiquad (int kind, double sampleRate, float frequency, float gainDb, float q) noexcept;

    /** Clears the memory only when the kind changes. */
    void design (bool enabled, float frequency, float gainDb, float q, int kind) noexcept;
    void redesign() noexcept;

    /** Clears the memory when the rate changes. */
    void setSampleRate (double newRate) noexcept;

    /** Peak, notch and band-pass then read q as octaves, from the next design on. */
    void setBandwidthMode (bool qIsBandwidth) noexcept { bandwidthMode = qIsBandwidth; }

    float processSample (float x) noexcept { return enabled ? memory.process (coefficients, x) : x; }

    /** Leaves the destination alone while the filter is not enabled. Both may be the same buffer. */
    void process (const float* source, float* destination, int numSamples) noexcept;

    void reset() noexcept { memory = {}; }
    bool isFinite() const noexcept { return memory.isFinite(); }

    const BiquadCoefficients& getCoefficients() const noexcept { return coefficients; }

private:
    BiquadCoefficients coefficients;
    BiquadMemory memory;
    double sampleRate;
    float frequency, gainDb, q;
    int kind;
    bool enabled = true;
    bool bandwidthMode = false;
};

}
