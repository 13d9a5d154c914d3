/*
 * Computes the static gain curve in dB. The constructor derives ratio, threshold, knee and limiter
 * terms from the knob once, and process applies them to each sample. In limiter mode, process
 * first writes an extra reduction into the output buffer and then adds it to the result above the
 * knee.
 */
#include "effects/optical-compressor/core/OpticalCurve.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

OpticalCurve::OpticalCurve (float peakReduction, bool shouldLimit) noexcept
    : knob (peakReduction), isLimiter (shouldLimit)
{
    // Both lines join without a jump: at knob 3 the ratio reaches 5.18, and at knob 2 both
    // threshold formulas give about -17.73 dB. The threshold stops at -49 dB from a knob of about
    // 9.15.
    ratio = (knob < 3.0f ? 3.5f + 0.56f * knob : 5.18f) * (isLimiter ? 2.0f : 1.0f);
    thresholdDb = knob <= 2.0f ? -8.864285f * knob : std::max (-49.0f, -8.985714f - 4.3714285f * knob);
    // Scaled so that the parabola meets the straight line at the top of the knee: at a ratio of
    // 5.18 both give about -1.21 dB there.
    kneeFactor = (1.0f / ratio - 1.0f) / (2.0f * kneeWidthDb);

    const auto kneeTop = std::pow (10.0f, (thresholdDb + kneeWidthDb / 2.0f) / 20.0f);
    limiterFloor = kneeTop * kneeTop;
    limiterSlope = knob / 1.5f;
    limiterDepth = (knob - 6.5f) / 100.0f;
}

float OpticalCurve::limit (float level) const noexcept
{
    if (knob <= 3.0f)
        return 0.0f;

    // At knob 10, a level of 1 gives 500 x sin (0.035), or about 17.5 dB of extra reduction.
    if (knob > 7.0f)
        return -500.0f * std::sin (level * limiterDepth);

    // Zero at the top of the knee, and increasingly negative above it.
    return (limiterFloor - level * level) * limiterSlope;
}

void OpticalCurve::process (const float* left, const float* right, const float* limiterInput, float* gainDb, int numSamples) const noexcept
{
    const auto levelAt = [left, right] (int i) { return std::max (std::abs (left[i]), std::abs (right[i])); };

    // The limiter's gain is computed first, so that the loop below has no branches and can be vectorised.
    if (isLimiter)
        for (int i = 0; i < numSamples; ++i)
            gainDb[i] = limit (limiterInput != nullptr ? std::abs (limiterInput[i]) : levelAt (i));
    else
        std::fill_n (gainDb, numSamples, 0.0f);

    const auto curve = *this; // a copy can stay in registers
    const auto lowestLevel = dbToGain (lowestLevelDb);

    for (int i = 0; i < numSamples; ++i)
    {
        // Silence and non-finite samples count as the lowest level.
        const auto level = levelAt (i);
        // A single & evaluates both comparisons without a branch, and a NaN fails them.
        const auto isLevel = (level > lowestLevel) & (level <= std::numeric_limits<float>::max());
        const auto above = (isLevel ? gainToDb (level) : lowestLevelDb) - curve.thresholdDb;

        const auto inKnee = above + kneeWidthDb / 2.0f;
        const auto soft = inKnee < 0.0f ? 0.0f : curve.kneeFactor * inKnee * inKnee;
        // At knob 10 without the limiter, a 0 dB sample is 49 dB above the threshold and gets 49 /
        // 5.18 - 49, or about -39.5 dB.
        const auto hard = above / curve.ratio - above + gainDb[i];
        gainDb[i] = inKnee <= kneeWidthDb ? soft : (hard > largestReductionDb ? hard : largestReductionDb);
    }
}

}
