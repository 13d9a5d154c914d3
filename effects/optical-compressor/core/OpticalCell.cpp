#include "effects/optical-compressor/core/OpticalCell.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr float riseConstant = 2.19722458f; // ln 9: a one-pole filter's way from 10 to 90 %
constexpr float kneeWidth = 3.0f;

float fallFor (double seconds, double sampleRate) noexcept
{
    return static_cast<float> (std::exp (-std::log (9.0) / (seconds * sampleRate)));
}

/** 1 - e^-x for the small x of a sample's share of a time constant. */
float shareOf (float x) noexcept
{
    return x * (1.0f - x * (0.5f - x * (1.0f / 6.0f - x / 24.0f)));
}

}

OpticalCell::Curve::Curve (float peakReduction, bool shouldLimit) noexcept
    : knob (peakReduction), isLimiter (shouldLimit)
{
    ratio = (knob < 3.0f ? 3.5f + 0.56f * knob : 5.18f) * (isLimiter ? 2.0f : 1.0f);
    threshold = knob <= 2.0f ? -8.864285f * knob : std::max (-49.0f, -8.985714f - 4.3714285f * knob);
    kneeFactor = (1.0f / ratio - 1.0f) / (2.0f * kneeWidth);

    const auto kneeTop = std::pow (10.0f, (threshold + kneeWidth / 2.0f) / 20.0f);
    limiterFloor = kneeTop * kneeTop;
}

float OpticalCell::Curve::limit (float level) const noexcept
{
    if (knob <= 3.0f)
        return 0.0f;

    if (knob > 7.0f)
        return -500.0f * std::sin (level * (knob - 6.5f) / 100.0f);

    return (limiterFloor - level * level) * knob / 1.5f;
}

float OpticalCell::Curve::reductionFor (float level, float limiterLevel) const noexcept
{
    constexpr auto lowestLevelDb = -144.0f, largestReductionDb = -40.0f;

    const auto levelDb = level > 0.0f && std::isfinite (level) ? std::max (lowestLevelDb, gainToDb (level)) : lowestLevelDb;
    const auto above = levelDb - threshold;
    const auto inKnee = above + kneeWidth / 2.0f;

    if (inKnee < 0.0f)
        return 0.0f;

    if (inKnee <= kneeWidth)
        return kneeFactor * inKnee * inKnee;

    return std::max (largestReductionDb, above / ratio - above + (isLimiter ? limit (limiterLevel) : 0.0f));
}

void OpticalCell::prepare (double newSampleRate) noexcept
{
    sampleRate = static_cast<float> (newSampleRate);
    quickFall = fallFor (0.0572079457, newSampleRate);
    middleFall = fallFor (0.114427336, newSampleRate);
    slowFall = fallFor (2.28876424, newSampleRate);
}

void OpticalCell::reset() noexcept
{
    reduction = heldReduction = releaseDrive = driveMemory = driveSlope = 0.0f;
    releaseSeconds = 0.2f;
}

float OpticalCell::follow (float target) noexcept
{
    constexpr auto quickestRelease = 0.2f, quickestAttack = 0.005f;

    heldReduction = heldReduction > target ? target : heldReduction * slowFall;
    const auto drive = std::max (0.0f, (target - reduction) * (1.0f - quickFall) + releaseDrive * quickFall);
    const auto memory = (target - releaseDrive) * (1.0f - middleFall) + middleFall * driveMemory;
    auto seconds = std::max (quickestRelease, releaseSeconds);

    if (reduction > target)
    {
        // Where the cell is still warm it attacks more quickly.
        seconds = std::max (quickestAttack, 0.5f * dbToGain (4.0f * std::min (0.0f, heldReduction - reduction)));
        driveMemory = std::max (0.0f, memory);
    }
    else
    {
        driveMemory = memory;
    }

    reduction += (target - reduction) * shareOf (riseConstant / (seconds * sampleRate));
    driveSlope = std::max (0.0f, (drive - releaseDrive) * (1.0f - slowFall) + slowFall * driveSlope);
    releaseDrive = drive;

    const auto slopeScale = sampleRate * 80000.0f / 96000.0f;
    releaseSeconds = 1.0f / (0.25f * std::sqrt (std::sqrt (std::abs (driveMemory))) + driveSlope * slopeScale + 0.1f) - 0.1f;
    return reduction;
}

void OpticalCell::process (const float* left, const float* right, const float* limiterInput, float* reductionDb, int numSamples, float peakReduction, bool isLimiter) noexcept
{
    if (peakReduction != curve.knob || isLimiter != curve.isLimiter)
        curve = { peakReduction, isLimiter };

    for (int i = 0; i < numSamples; ++i)
    {
        const auto level = std::max (std::abs (left[i]), std::abs (right[i]));
        const auto limiterLevel = limiterInput != nullptr ? std::abs (limiterInput[i]) : level;
        reductionDb[i] = follow (curve.reductionFor (level, limiterLevel));
    }
}

bool OpticalCell::isFinite() const noexcept
{
    return std::isfinite (reduction + heldReduction + releaseDrive + driveMemory + driveSlope);
}

}
