#include "effects/optical-compressor/core/OpticalCell.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

namespace
{

constexpr float riseConstant = 2.19722458f; // ln 9: a one-pole filter's 10 to 90 % rise time, in time constants

float fallFor (double seconds, double sampleRate) noexcept
{
    return static_cast<float> (std::exp (-std::log (9.0) / (seconds * sampleRate)));
}

/** Approximates 1 - e^-x for small x, which is one sample divided by a time constant. */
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

void OpticalCell::follow (float* gainDb, int numSamples) noexcept
{
    // A speed is the reciprocal of a rise time in seconds. The quickest release takes 0.2 s, the quickest attack 5 ms.
    constexpr auto quickestAttack = 200.0f, slowestAttack = 2.0f, strongestPull = 1.0f / 0.3f;

    const auto [quickFall, middleFall, slowFall, slopeScale] = timing;
    const auto speedToShare = riseConstant / sampleRate;
    auto s = state; // a copy can stay in registers

    for (int i = 0; i < numSamples; ++i)
    {
        const auto target = gainDb[i];
        const auto distance = target - s.reduction;
        const auto drive = std::max (0.0f, distance * (1.0f - quickFall) + s.releaseDrive * quickFall);
        const auto memory = (target - s.releaseDrive) * (1.0f - middleFall) + middleFall * s.driveMemory;
        s.heldReduction = s.heldReduction > target ? target : s.heldReduction * slowFall;

        if (distance < 0.0f)
        {
            // Where the cell is still warm it attacks more quickly; from 10 dB on as quickly as it can.
            const auto warmthDb = std::max (0.0f, s.reduction - s.heldReduction);
            const auto speed = warmthDb >= 10.0f ? quickestAttack : slowestAttack * dbToGain (4.0f * warmthDb);
            s.reduction += distance * shareOf (speed * speedToShare);
            s.driveMemory = std::max (0.0f, memory);
        }
        else
        {
            // The release takes 1 / pull - 0.1 seconds. Its x is so small that x / (1 + x / 2) approximates shareOf (x),
            // which leaves a single division.
            const auto remembered = 0.25f * std::sqrt (std::sqrt (std::abs (s.driveMemory))) + 0.1f;
            const auto pull = std::min (strongestPull, remembered + s.driveSlope * slopeScale);
            s.reduction += distance * speedToShare * pull / (1.0f - (0.1f - 0.5f * speedToShare) * pull);
            s.driveMemory = memory;
        }

        s.driveSlope = std::max (0.0f, (drive - s.releaseDrive) * (1.0f - slowFall) + slowFall * s.driveSlope);
        s.releaseDrive = drive;
        gainDb[i] = s.reduction;
    }

    state = s;
}

void OpticalCell::process (const float* left, const float* right, const float* limiterInput, float* reductionDb,
                           int numSamples, float peakReduction, bool isLimiter) noexcept
{
    if (peakReduction != curve.knob || isLimiter != curve.isLimiter)
        curve = { peakReduction, isLimiter };

    curve.process (left, right, limiterInput, reductionDb, numSamples);
    follow (reductionDb, numSamples);
}

bool OpticalCell::isFinite() const noexcept
{
    return std::isfinite (state.reduction + state.heldReduction + state.releaseDrive + state.driveMemory + state.driveSlope);
}

}
