#include "kit/dsp/GainComputer.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Vantor
{

namespace
{

/** Which part of the way a one-pole filter goes in a sample, if it takes this long from 10 to 90 % of a step. */
float speedFor (float riseTimeMs, double sampleRate) noexcept
{
    constexpr auto timeConstants = 2.19722458; // ln 9
    return static_cast<float> (-std::expm1 (-timeConstants * 1000.0 / (static_cast<double> (riseTimeMs) * sampleRate)));
}

/** By how many dB the static curve lowers each sample. */
void computeReduction (const float* left, const float* right, float* reductionDb, int numSamples, const GainComputerSettings& settings) noexcept
{
    constexpr auto lowestLevelDb = -100.0f;

    const auto threshold = settings.thresholdDb;
    const auto steepness = 1.0f - 1.0f / settings.ratio;
    const auto halfKnee = 17.5f * settings.knee;
    const auto bend = halfKnee > 0.0f ? steepness / (4.0f * halfKnee) : 0.0f;

    for (int i = 0; i < numSamples; ++i)
    {
        const auto l = std::abs (left[i]), r = std::abs (right[i]);
        const auto peak = r > l ? r : l;

        // Silence, and what is not a finite number, counts as the lowest level.
        const auto isLevel = (peak > 0.00001f) & (peak <= std::numeric_limits<float>::max());
        const auto level = isLevel ? gainToDb (peak) : lowestLevelDb;

        const auto above = level - threshold;
        const auto inKnee = above + halfKnee;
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
    attackMs = releaseMs = -1.0f;
}

void GainComputer::updateEnvelopeCoefficients (const GainComputerSettings& settings) noexcept
{
    if (attackMs != settings.attackMs)
    {
        attackMs = settings.attackMs;
        attackSpeed = speedFor (attackMs, sampleRate);
    }

    if (releaseMs != settings.releaseMs)
    {
        releaseMs = settings.releaseMs;
        releaseSpeed = speedFor (releaseMs, sampleRate);
    }
}

void GainComputer::process (const float* left, const float* right, float* gainDb, int numSamples, const GainComputerSettings& settings) noexcept
{
    updateEnvelopeCoefficients (settings);
    computeReduction (left, right, gainDb, numSamples, settings);

    const auto rate = static_cast<float> (sampleRate);
    const auto holdSamples = rate * settings.holdMs / 1000.0f;
    const auto largestFall = settings.maximumReleaseSlope * 44100.0f / rate;
    auto reduction = envelope, hold = holdCounter;

    for (int i = 0; i < numSamples; ++i)
    {
        const auto distance = std::max (gainDb[i] - reduction, -largestFall);
        hold = std::abs (distance) < 0.1f ? holdSamples : hold;

        const auto isRising = distance >= 0.0f;
        const auto isHeld = ! isRising & (hold > 0.0f);
        hold -= isHeld ? 1.0f : 0.0f;

        reduction += distance * (isRising ? attackSpeed : isHeld ? 0.0f
                                                                 : releaseSpeed);
        gainDb[i] = -reduction;
    }

    envelope = std::isfinite (reduction) ? reduction : 0.0f;
    holdCounter = hold;
}

}
