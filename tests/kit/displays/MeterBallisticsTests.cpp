/*
 * Checks how a level meter rises, holds and falls, both when audio is pushed and when only a timer
 * advances it. pushBuffer() moves the levels by the number of samples, and advance() by
 * milliseconds once audio has stopped coming. The first advance() after a push merely notes that
 * audio arrived, which is why several tests call it twice. Expected levels are worked out in dB
 * from the fall per second.
 */
#include "kit/displays/MeterBallistics.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <ostream>
#include <thread>

namespace Vantor::Test
{

namespace
{

// Tests that set no sample rate count on the meter starting with this one.
constexpr int rate = 44100;

void push (MeterBallistics& meter, float value, int numSamples)
{
    juce::AudioBuffer<float> buffer (1, numSamples);
    juce::FloatVectorOperations::fill (buffer.getWritePointer (0), value, numSamples);
    meter.pushBuffer (buffer);
}

struct Case
{
    const char* name;
    MeterMode mode;
    // For peaks, the fall in dB a second; -1 leaves the mode its own.
    float timeConstant;
    float expectedDb; // after a second of silence that follows a full-scale peak
};

// Lets GoogleTest print a failing case by its name.
std::ostream& operator<< (std::ostream& stream, const Case& row)
{
    return stream << row.name;
}

const Case cases[] = {
    { "peak, its own 12 dB a second", MeterMode::peak, -1.0f, -12.0f },
    { "peak, 30 dB a second", MeterMode::peak, 30.0f, -30.0f },
    { "lastSample, silence at once", MeterMode::lastSample, -1.0f, MeterBallistics::floorDb },
};

class MeterFall : public testing::TestWithParam<Case>
{
};

}

TEST_P (MeterFall, isTheSameWhetherSilenceArrivesOrNothing)
{
    const auto& row = GetParam();

    for (const auto sampleRate : { 44100, 96000 })
    {
        MeterBallistics pushed (1), idle (1);

        for (auto* meter : { &pushed, &idle })
        {
            meter->setMode (row.mode);
            meter->setTimeConstant (row.timeConstant);
            meter->setSampleRate (sampleRate);
            // A negative sample at full scale must read 0 dB, as the magnitude counts.
            push (*meter, -1.0f, 64);
            EXPECT_FLOAT_EQ (meter->getLevel (0), 0.0f);
        }

        for (int i = 0; i < 100; ++i)
            push (pushed, 0.0f, sampleRate / 100);

        idle.advance (33); // this call only notes that audio has arrived
        EXPECT_FLOAT_EQ (idle.getLevel (0), 0.0f);

        // 40 steps of 25 ms make the same second that the other meter received as 100 buffers of
        // silence.
        for (int i = 0; i < 40; ++i)
            idle.advance (25);

        EXPECT_NEAR (pushed.getLevel (0), row.expectedDb, 0.05f);
        EXPECT_NEAR (idle.getLevel (0), row.expectedDb, 0.05f);
    }
}

INSTANTIATE_TEST_SUITE_P (Modes, MeterFall, testing::ValuesIn (cases));

TEST (MeterBallistics, heldPeaksStayForTheirTimeAndThenFallToTheLevel)
{
    MeterBallistics meter (1);
    meter.setMode (MeterMode::peak);
    push (meter, 1.0f, 1);

    for (int i = 0; i < 3; ++i)
        push (meter, 0.0f, rate);

    // Three seconds at 12 dB a second give -36 dB, while the held peak has not yet begun to fall.
    EXPECT_NEAR (meter.getLevel (0), -36.0f, 0.1f);
    EXPECT_FLOAT_EQ (meter.getHeldPeak (0), 0.0f);

    // One sample more ends the hold of three seconds. The second after it lowers the held peak by
    // 12 dB.
    push (meter, 0.0f, 1);
    push (meter, 0.0f, rate);
    EXPECT_NEAR (meter.getHeldPeak (0), -12.0f, 0.1f);

    meter.setPeakHold (0.0f);
    meter.resetHeldPeaks();
    push (meter, 0.5f, 512);
    meter.advance (33);
    meter.advance (33);
    EXPECT_NEAR (meter.getHeldPeak (0), meter.getLevel (0), 0.001f);
    // 0.5 is -6.02 dB. Of the two calls only the second lowers the level, by 12 × 0.033 = 0.396
    // dB.
    EXPECT_NEAR (meter.getLevel (0), -6.02f - 0.396f, 0.01f);
}

TEST (MeterBallistics, readsSamplesThatAreLevelsAlready)
{
    MeterBallistics meter (1);
    meter.setLinear (true);
    push (meter, -7.5f, 32); // a gain reduction in dB
    EXPECT_FLOAT_EQ (meter.getLevel (0), -7.5f);

    meter.advance (33);
    meter.advance (33);
    // Without audio the reading returns to 0, which here means no gain reduction, and not to the
    // floor.
    EXPECT_FLOAT_EQ (meter.getLevel (0), 0.0f);
}

TEST (MeterBallistics, averagesSlowly)
{
    MeterBallistics meter (1);
    meter.setMode (MeterMode::averaging);

    push (meter, 0.5f, 441);
    const auto afterTenMs = meter.getLevel (0);
    push (meter, 0.5f, 2 * rate);
    push (meter, 0.5f, 441);

    // At rest a = |x| − b ÷ 2 and b = a, so two thirds of the magnitude.
    EXPECT_LT (afterTenMs, meter.getLevel (0) - 10.0f);
    // Two thirds of 0.5 is 0.333, or about -9.54 dB. After the first 10 ms the level was still
    // more than 10 dB lower.
    EXPECT_NEAR (meter.getLevel (0), 20.0f * std::log10 (0.5f * 2.0f / 3.0f), 0.05f);
}

TEST (MeterBallistics, badSamplesAndChannelsReadTheFloor)
{
    MeterBallistics meter (1);

    for (const auto mode : { MeterMode::lastSample, MeterMode::peak, MeterMode::averaging })
    {
        for (const auto bad : { std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity() })
        {
            meter.setMode (mode);
            meter.reset();
            push (meter, bad, 64);
            EXPECT_EQ (meter.getLevel (0), MeterBallistics::floorDb);
            EXPECT_EQ (meter.getHeldPeak (0), MeterBallistics::floorDb);

            // A bad value must not stay in the meter's state: a tenth of a second of good audio
            // has to bring the level up again.
            push (meter, 0.5f, 4410);
            EXPECT_GT (meter.getLevel (0), -20.0f);
        }
    }

    // The meter has one channel, so the indices on either side of it are out of range.
    EXPECT_EQ (meter.getLevel (-1), MeterBallistics::floorDb);
    EXPECT_EQ (meter.getLevel (1), MeterBallistics::floorDb);
}

TEST (MeterBallistics, audioIsNeverLostToATimerThatAdvances)
{
    MeterBallistics meter (1);
    meter.setMode (MeterMode::peak);
    // With no fall at all, the timer has no right to lower the level, and a reading below 0 dB can
    // only mean that a push was lost.
    meter.setTimeConstant (0.0f);

    std::atomic<bool> done { false };
    std::thread timer ([&] {
        while (! done)
            meter.advance (1);
    });

    for (int i = 0; i < 20000; ++i)
    {
        // Starts each round from the floor, so that the 0 dB read below must come from this
        // round's single sample.
        meter.reset();
        push (meter, 1.0f, 1);
        ASSERT_FLOAT_EQ (meter.getLevel (0), 0.0f);
    }

    done = true;
    timer.join();
}

}
