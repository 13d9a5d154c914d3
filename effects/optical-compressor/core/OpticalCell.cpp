/*
 * Turns levels into a smoothed gain reduction in two passes over one buffer. computeTarget fills
 * the buffer with the gain that the static curve asks for, and follow or followBoth then replaces
 * each target with the gain the cell has reached. All gains are in dB and at most 0, so a falling
 * value is an attack and a rising one a release. prepare has to run first, since it fills the
 * timing and the attack table.
 */
#include "effects/optical-compressor/core/OpticalCell.h"

#include "kit/dsp/Decibels.h"
#include "kit/dsp/GainComputer.h"
#include "kit/tube/TableLookup.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace Vantor
{

namespace
{

// Returns the factor per sample with which a value decays to a ninth in the given time, which is
// also the time it takes to fall from 90 % to 10 %.
float fallFor (double seconds, double sampleRate) noexcept
{
    return static_cast<float> (std::exp (-std::log (9.0) / (seconds * sampleRate)));
}

}

OpticalTiming OpticalTiming::at (double sampleRate) noexcept
{
    return { .quickFall = fallFor (0.0572079457, sampleRate),
             .middleFall = fallFor (0.114427336, sampleRate),
             .slowFall = fallFor (2.28876424, sampleRate),
             .slopeScale = static_cast<float> (sampleRate) * 80000.0f / 96000.0f };
}

void OpticalCell::prepare (double sampleRate) noexcept
{
    constexpr auto slowestAttackMs = 500.0f; // for a cold cell; from 10 dB of warmth on it is 5 ms

    timing = OpticalTiming::at (sampleRate);
    speedToShare = static_cast<float> (std::log (9.0) / sampleRate);

    // The attack time shrinks by 4 dB for each dB of warmth: entry 500 stands for 5 dB, so 20 dB
    // or a factor of 10, and gives 50 ms.
    for (std::size_t i = 0; i < std::size (attackShares); ++i)
        attackShares[i] = envelopeSpeedFor (slowestAttackMs / dbToGain (4.0f * static_cast<float> (i) / warmthSteps), sampleRate);
}

inline float OpticalCell::advance (State& s, float target) const noexcept
{
    constexpr auto strongestPull = 1.0f / 0.3f;

    const auto [quickFall, middleFall, slowFall, slopeScale] = timing;
    const auto distance = target - s.reduction;
    const auto drive = std::max (distance * (1.0f - quickFall) + s.releaseDrive * quickFall, 0.0f);
    const auto memory = (target - s.releaseDrive) * (1.0f - middleFall) + middleFall * s.driveMemory;
    // The held value jumps down to a deeper target at once and creeps back towards 0 dB. With 8 dB
    // held and the reduction back at 2 dB, the warmth is 6 dB and the attack takes about 32 ms.
    s.heldReduction = s.heldReduction > target ? target : s.heldReduction * slowFall;

    // Where the cell is still warm it attacks more quickly.
    const auto warmthDb = std::min (highestWarmthDb, std::max (s.reduction - s.heldReduction, 0.0f));
    const auto attack = lookUp (attackShares, warmthDb * warmthSteps);

    // The release takes 1 / pull - 0.1 seconds, and at least 0.2. As x = ln 9 / (time x sample rate) is small,
    // x / (1 + x / 2) approximates the share 1 - e^-x, which leaves a single division.
    const auto remembered = 0.25f * std::sqrt (std::sqrt (std::abs (s.driveMemory))) + 0.1f;
    // With nothing remembered and no slope, the pull is 0.1 and the release takes 9.9 seconds.
    const auto pull = std::min (strongestPull, remembered + s.driveSlope * slopeScale);
    const auto release = speedToShare * pull / (1.0f - (0.1f - 0.5f * speedToShare) * pull);

    // Both shares are computed, since the CPU could hardly predict which of them noise needs next.
    const auto isAttack = distance < 0.0f;
    s.reduction += distance * (isAttack ? attack : release);
    // The target is at most 0 and releaseDrive at least 0, so a release pulls the memory below
    // zero, hence the abs above, and an attack puts it back to zero.
    s.driveMemory = isAttack ? std::max (memory, 0.0f) : memory;
    s.driveSlope = std::max ((drive - s.releaseDrive) * (1.0f - slowFall) + slowFall * s.driveSlope, 0.0f);
    // Comes last, because the memory and the slope both need the drive of the previous sample.
    s.releaseDrive = drive;
    return s.reduction;
}

// The first cell's timing and attack table serve all the cells, so they must be prepared for the
// same sample rate.
template <std::size_t numCells>
void OpticalCell::run (OpticalCell* cells, float* const* gainsDb, int numSamples) noexcept
{
    std::array<State, numCells> states; // a copy can stay in registers

    for (std::size_t cell = 0; cell < numCells; ++cell)
        states[cell] = cells[cell].state;

    for (int i = 0; i < numSamples; ++i)
        for (std::size_t cell = 0; cell < numCells; ++cell)
            gainsDb[cell][i] = cells->advance (states[cell], gainsDb[cell][i]);

    for (std::size_t cell = 0; cell < numCells; ++cell)
        cells[cell].state = states[cell];
}

void OpticalCell::follow (float* gainDb, int numSamples) noexcept
{
    run<1> (this, &gainDb, numSamples);
}

void OpticalCell::followBoth (std::array<OpticalCell, 2>& cells, float* const* gainsDb, int numSamples) noexcept
{
    run<2> (cells.data(), gainsDb, numSamples);
}

void OpticalCell::computeTarget (const float* left, const float* right, const float* limiterInput, float* gainDb,
                                 int numSamples, float peakReduction, bool isLimiter) noexcept
{
    // Building a curve takes a power, so it happens only when the knob or the mode has changed.
    if (peakReduction != curve.knob || isLimiter != curve.isLimiter)
        curve = { peakReduction, isLimiter };

    curve.process (left, right, limiterInput, gainDb, numSamples);
}

bool OpticalCell::isFinite() const noexcept
{
    // One NaN or infinity makes the whole sum non-finite, and infinities of opposite sign add up
    // to NaN, so a single test is enough.
    return std::isfinite (state.reduction + state.heldReduction + state.releaseDrive + state.driveMemory + state.driveSlope);
}

}
