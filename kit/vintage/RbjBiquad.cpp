/*
 * Turns a filter's settings into coefficients and runs one channel of samples through them.
 * Settings reach the coefficients through design, which stores them first, so that redesign can
 * repeat the calculation after the sample rate has changed.
 */
#include "kit/vintage/RbjBiquad.h"

namespace Vantor
{

namespace
{

// For the pass filters the gain serves as a slope: exactly 6 picks the first-order shape, while 12
// picks the other one. An unknown kind passes the sound through.
FilterShape shapeOf (int kind, float gainDb) noexcept
{
    const auto isFirstOrder = gainDb == 6.0f;

    switch (kind)
    {
        case RbjBiquad::highPass:
            return isFirstOrder ? FilterShape::firstOrderHighPass : FilterShape::highPass;
        case RbjBiquad::lowShelf:
            return FilterShape::lowShelf;
        case RbjBiquad::peak:
            return FilterShape::peak;
        case RbjBiquad::highShelf:
            return FilterShape::highShelf;
        case RbjBiquad::lowPass:
            return isFirstOrder ? FilterShape::firstOrderLowPass : FilterShape::lowPass;
        case RbjBiquad::notch:
            return FilterShape::notch;
        case RbjBiquad::bandPass:
            return FilterShape::bandPass;
        default:
            return FilterShape::passThrough;
    }
}

}

RbjBiquad::RbjBiquad (int k, double rate, float hz, float gain, float quality) noexcept
    : sampleRate (rate), frequency (hz), gainDb (gain), q (quality), kind (k)
{
    redesign();
}

void RbjBiquad::design (bool shouldBeEnabled, float hz, float gain, float quality, int newKind) noexcept
{
    // Compare before kind is overwritten below. Other changes keep the memory, so a moving
    // frequency or gain doesn't restart the filter.
    if (newKind != kind)
        reset();

    enabled = shouldBeEnabled;
    frequency = hz;
    gainDb = gain;
    q = quality;
    kind = newKind;

    // A disabled filter still stores its settings, but its coefficients describe a pass-through.
    const auto shape = enabled ? shapeOf (kind, gainDb) : FilterShape::passThrough;
    coefficients = designFilter ({ shape, sampleRate, frequency, gainDb, q, bandwidthMode });
}

void RbjBiquad::redesign() noexcept
{
    design (enabled, frequency, gainDb, q, kind);
}

void RbjBiquad::setSampleRate (double newRate) noexcept
{
    if (newRate == sampleRate)
        return;

    // The design reads this member, so it must be set first.
    sampleRate = newRate;
    redesign();
    reset();
}

void RbjBiquad::process (const float* source, float* destination, int numSamples) noexcept
{
    if (! enabled)
        return;

    auto running = memory; // in registers, where a write to the destination can't reach it

    for (int i = 0; i < numSamples; ++i)
        destination[i] = running.process (coefficients, source[i]);

    // The next block continues from this state.
    memory = running;
}

}
