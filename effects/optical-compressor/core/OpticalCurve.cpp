#include "effects/optical-compressor/core/OpticalCurve.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

OpticalCurve::OpticalCurve (float peakReduction, bool shouldLimit) noexcept
    : knob (peakReduction), isLimiter (shouldLimit)
{
    ratio = (knob < 3.0f ? 3.5f + 0.56f * knob : 5.18f) * (isLimiter ? 2.0f : 1.0f);
    thresholdDb = knob <= 2.0f ? -8.864285f * knob : std::max (-49.0f, -8.985714f - 4.3714285f * knob);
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

    if (knob > 7.0f)
        return -500.0f * std::sin (level * limiterDepth);

    return (limiterFloor - level * level) * limiterSlope;
}

float OpticalCurve::reductionFor (float level, float limiterLevel) const noexcept
{
    const auto levelDb = level > 0.0f && std::isfinite (level) ? std::max (lowestLevelDb, gainToDb (level)) : lowestLevelDb;
    const auto above = levelDb - thresholdDb;
    const auto inKnee = above + kneeWidthDb / 2.0f;

    if (inKnee < 0.0f)
        return 0.0f;

    if (inKnee <= kneeWidthDb)
        return kneeFactor * inKnee * inKnee;

    return std::max (largestReductionDb, above / ratio - above + (isLimiter ? limit (limiterLevel) : 0.0f));
}

}
