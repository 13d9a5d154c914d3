/*
 * Turns the louder of two channels into a gain in dB for each sample. process() first refreshes
 * the smoothing speeds, then lets computeReduction() write the static curve's reduction into the
 * caller's gain buffer, and at last smooths that buffer in place and flips its sign. The envelope
 * and the hold counter carry over from block to block.
 */
#include "kit/dsp/GainComputer.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

float envelopeSpeedFor (float riseTimeMs, double sampleRate) noexcept
{
    // A one-pole filter rises from 10 to 90 % in ln 9 time constants. 10 ms at 44.1 kHz give 1 -
    // exp (-2.197 / 441), about 0.005; a time of 0 gives exactly 1, a jump.
    constexpr auto timeConstants = 2.19722458; // ln 9
    return static_cast<float> (-std::expm1 (-timeConstants * 1000.0 / (static_cast<double> (riseTimeMs) * sampleRate)));
}

namespace
{

/** Computes the static curve's gain reduction in dB for each sample. */
void computeReduction (const float* left, const float* right, float* reductionDb, int numSamples, const GainComputerSettings& settings) noexcept
{
    const auto lowestLevelDb = settings.lowestLevelDb;
    const auto lowestLevel = dbToGain (lowestLevelDb);
    const auto threshold = settings.thresholdDb;
    const auto steepness = settings.getSteepness();
    const auto halfKnee = 0.5f * settings.getKneeWidthDb();
    const auto bend = settings.getKneeBend();

    for (int i = 0; i < numSamples; ++i)
    {
        const auto l = std::abs (left[i]), r = std::abs (right[i]);
        const auto peak = r > l ? r : l;

        // Silence and non-finite samples count as the lowest level.
        const auto isLevel = (peak > lowestLevel) & (peak <= std::numeric_limits<float>::max());
        const auto level = isLevel ? gainToDb (peak) : lowestLevelDb;

        const auto above = level - threshold;
        const auto inKnee = above + halfKnee;
        // The parabola meets the straight line at the knee's end: with ratio 2 and a 10 dB knee,
        // bend is 0.025, and at above = 5 both soft and hard are 2.5 dB.
        const auto soft = bend * inKnee * inKnee;
        const auto hard = steepness * above;
        const auto reduction = above > halfKnee ? hard : soft;
        reductionDb[i] = inKnee < 0.0f ? 0.0f : reduction;
    }
}

}

void GainComputer::prepare (double newSampleRate) noexcept
{
    sampleRate = newSampleRate;
    // No setting equals -1, so the next block computes both speeds for the new rate.
    attackMs = releaseMs = -1.0f;
}

void GainComputer::updateEnvelopeCoefficients (const GainComputerSettings& settings) noexcept
{
    if (attackMs != settings.attackMs)
    {
        attackMs = settings.attackMs;
        attackSpeed = envelopeSpeedFor (attackMs, sampleRate);
    }

    if (releaseMs != settings.releaseMs)
    {
        releaseMs = settings.releaseMs;
        releaseSpeed = envelopeSpeedFor (releaseMs, sampleRate);
    }
}

void GainComputer::process (const float* left, const float* right, float* gainDb, int numSamples, const GainComputerSettings& settings) noexcept
{
    updateEnvelopeCoefficients (settings);
    computeReduction (left, right, gainDb, numSamples, settings);

    const auto holdSamples = settings.getHoldSamples (sampleRate);
    const auto largestFall = settings.getLargestFallDb (sampleRate);
    auto reduction = envelope, hold = holdCounter;

    for (int i = 0; i < numSamples; ++i)
    {
        const auto distance = std::max (gainDb[i] - reduction, -largestFall);
        // Within 0.1 dB of its target the envelope winds the hold up again, so the countdown
        // starts only when the level has dropped away.
        hold = std::abs (distance) < 0.1f ? holdSamples : hold;

        const auto isRising = distance >= 0.0f;
        const auto isHeld = ! isRising & (hold > 0.0f);
        hold -= isHeld ? 1.0f : 0.0f;

        reduction += distance * (isRising ? attackSpeed : isHeld ? 0.0f
                                                                 : releaseSpeed);
        gainDb[i] = -reduction;
    }

    // A NaN or infinity would never leave the recursion, so the next block starts without
    // reduction.
    envelope = std::isfinite (reduction) ? reduction : 0.0f;
    holdCounter = hold;
}

}
