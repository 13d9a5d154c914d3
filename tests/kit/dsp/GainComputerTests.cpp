/*
 * Feeds constant levels to a GainComputer and compares the gain reduction with the static curve
 * and with times counted in samples. The computer keeps its state from one feed() to the next, so
 * a test can first drive it into reduction and then watch the release. The settings are passed
 * with each call and can change in between.
 */
#include "kit/dsp/CompStaticChar.h"
#include "kit/dsp/Decibels.h"
#include "kit/dsp/GainComputer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

namespace Vantor::Test
{

namespace
{

/** A gain computer that is fed with constant levels. */
class GainComputers : public testing::Test
{
protected:
    // With these settings, a level of 0 dB is 20 dB above the threshold, and a ratio of 2 leaves
    // 10 dB of reduction.
    GainComputers()
    {
        settings.thresholdDb = -20.0f;
        settings.ratio = 2.0f;
        settings.knee = 0.0f;
        computer.prepare (48000.0);
    }

    /** The gain reduction in dB, sample by sample. */
    std::vector<float> feed (float levelDb, int numSamples)
    {
        return feed (std::vector<float> (static_cast<std::size_t> (numSamples), dbToGain (levelDb)));
    }

    // The computer writes gains in dB, which are negative when it reduces. They are turned round
    // here, so that more reduction is a larger number.
    std::vector<float> feed (const std::vector<float>& samples)
    {
        auto reduction = samples;
        computer.process (samples.data(), samples.data(), reduction.data(), static_cast<int> (samples.size()), settings);

        for (auto& db : reduction)
            db = -db;

        return reduction;
    }

    // Returns the number of samples if the reduction never gets that far.
    static int samplesUntil (const std::vector<float>& reduction, float db)
    {
        return static_cast<int> (std::find_if (reduction.begin(), reduction.end(), [db] (float x) { return x >= db; }) - reduction.begin());
    }

    GainComputerSettings settings;
    GainComputer computer;
};

}

TEST_F (GainComputers, settleOnTheStaticCurve)
{
    settings.attackMs = settings.releaseMs = 0.0f;

    for (const auto knee : { 0.0f, 0.3f, 1.0f })
    {
        settings.knee = knee;
        const BasicCompStaticChar curve (settings.thresholdDb, settings.ratio, knee);

        for (float level = -90.0f; level < 20.0f; level += 1.7f)
            EXPECT_NEAR (feed (level, 2).back(), level - curve.computeOutputLevel (level), 0.001f) << level << " dB, knee " << knee;
    }
}

TEST_F (GainComputers, attackTakesItsTimeFrom10To90Percent)
{
    settings.attackMs = 10.0f;
    const auto reduction = feed (0.0f, 1000); // rises to 10 dB

    // A one-pole rise takes ln (9) = 2.197 time constants from 10 to 90 percent. 10 ms are 480
    // samples, so the time constant is 218.5 samples. 10 percent is reached after 0.105 * 218.5 =
    // 23 samples, 90 percent after 2.303 * 218.5 = 503.
    EXPECT_NEAR (samplesUntil (reduction, 1.0f), 23, 1);
    EXPECT_NEAR (samplesUntil (reduction, 9.0f), 503, 1);
}

TEST_F (GainComputers, releaseWaitsForTheHold)
{
    settings.attackMs = 0.0f;
    settings.holdMs = 100.0f;
    feed (0.0f, 10);

    const auto reduction = feed (-60.0f, 5000);
    // 100 ms are 4800 samples at 48 kHz, so index 4799 is the last one held.
    EXPECT_FLOAT_EQ (reduction[4799], 10.0f);
    EXPECT_LT (reduction[4800], 9.999f);
}

TEST_F (GainComputers, releaseKeepsToItsSlopeAtEveryRate)
{
    settings.attackMs = settings.releaseMs = 0.0f;
    settings.maximumReleaseSlope = 0.5f;

    // Twice the rate needs half the fall per sample for the same slope in time. After 8 samples,
    // the reduction is 10 - 4 = 6 dB at 44.1 kHz and 10 - 2 = 8 dB at 88.2 kHz.
    for (const auto& [rate, fall] : { std::pair (44100.0, 0.5f), std::pair (88200.0, 0.25f) })
    {
        computer.prepare (rate);
        feed (0.0f, 10);
        const auto reduction = feed (-60.0f, 8);
        EXPECT_NEAR (reduction[7], 10.0f - 8.0f * fall, 1e-5f);
    }
}

TEST_F (GainComputers, surviveSamplesThatAreNoNumbers)
{
    constexpr auto infinity = std::numeric_limits<float>::infinity(), nan = std::numeric_limits<float>::quiet_NaN();

    for (const auto bad : { infinity, -infinity, nan, std::numeric_limits<float>::max() })
        feed ({ bad, 0.1f });

    // A single NaN left in the state would stay there for good, so a second of quiet must bring
    // the reduction back to zero.
    feed (-60.0f, 48000);
    EXPECT_NEAR (feed (-60.0f, 1).front(), 0.0f, 0.001f);
}

}
