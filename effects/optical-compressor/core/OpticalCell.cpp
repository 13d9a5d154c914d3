#include "effects/optical-compressor/core/OpticalCell.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr float riseConstant = 2.19722458f; // ln 9: a one-pole filter's way from 10 to 90 %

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

OpticalTiming OpticalTiming::at (double sampleRate) noexcept
{
    return { .quickFall = fallFor (0.0572079457, sampleRate),
             .middleFall = fallFor (0.114427336, sampleRate),
             .slowFall = fallFor (2.28876424, sampleRate),
             .slopeScale = static_cast<float> (sampleRate) * 80000.0f / 96000.0f };
}

void OpticalCell::prepare (double newSampleRate) noexcept
{
    sampleRate = static_cast<float> (newSampleRate);
    timing = OpticalTiming::at (newSampleRate);
}

void OpticalCell::reset() noexcept
{
    reduction = heldReduction = releaseDrive = driveMemory = driveSlope = 0.0f;
    releaseSeconds = 0.2f;
}

float OpticalCell::follow (float target) noexcept
{
    constexpr auto quickestRelease = 0.2f, quickestAttack = 0.005f;
    const auto [quickFall, middleFall, slowFall, slopeScale] = timing;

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
