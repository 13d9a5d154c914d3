/*
 * Checks how meter readings become bars, held peaks and clip lights, and how raw 16-bit meter
 * words are decoded. The fixture keeps its own clock, so a test moves time on in exact steps
 * without waiting. Logic holds the hold modes that apply to the meters, while the state of one
 * meter carries its level, peak and clip from reading to reading.
 */
#include "glue/device/MeterLogic.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Test
{

using namespace std::chrono_literals;
using Hold = MeterLogic::Hold;

namespace
{

/** A meter that gets one reading each time it is moved on. */
struct MeterBallistics : testing::Test
{
    // The clock moves first, then a Frame for that moment is opened around the single update. A
    // step of 0ms gives a second reading at the same time.
    bool advance (std::chrono::milliseconds time, float readingDb, bool over = false)
    {
        now += time;
        const MeterLogic::Frame frame (logic, now);
        return logic.update (meter, over, readingDb);
    }

    // Has to be declared before the two members below, which are initialised from it in this
    // order.
    MeterLogic::Clock::time_point now;
    MeterLogic logic { now };
    MeterLogic::State meter { now };
};

}

TEST_F (MeterBallistics, barsFallByTimeNotByPictures)
{
    // A bar falls 20 dB per second however often it is drawn: 100 ms take it from -10 to -12, and
    // 90 steps of 10 ms take off another 18, to -30.
    advance (0ms, -10.0f);
    advance (100ms, -100.0f);
    EXPECT_NEAR (meter.levelDb, -12.0f, 1.0e-4f);

    for (int i = 0; i < 90; ++i)
        advance (10ms, -100.0f);

    EXPECT_NEAR (meter.levelDb, -30.0f, 1.0e-3f);
    EXPECT_NEAR (meter.peakDb, -10.0f, 1.0e-4f);
}

TEST_F (MeterBallistics, peaksAreHeldAsTheModeSays)
{
    advance (0ms, -10.0f);
    advance (1900ms, -100.0f);
    EXPECT_EQ (meter.peakDb, -10.0f);

    // Two seconds after the peak its hold ends, and it then falls at the rate of the bars, 2 dB in
    // 100 ms, instead of dropping to the reading.
    advance (100ms, -100.0f);
    EXPECT_NEAR (meter.peakDb, -12.0f, 1.0e-4f);

    logic.peakHoldMode = Hold::off;
    advance (0ms, -100.0f);
    EXPECT_EQ (meter.peakDb, meter.levelDb);

    logic.peakHoldMode = Hold::forever;
    advance (0ms, -5.0f);
    advance (60s, -20.0f);
    EXPECT_EQ (meter.peakDb, -5.0f);
}

TEST_F (MeterBallistics, oversAreHeldAsTheModeSays)
{
    // Each call reports a new over, which starts the hold afresh, so the calls don't disturb one
    // another. The hold is over at exactly 2000 ms.
    const auto clipAfter = [this] (Hold mode, std::chrono::milliseconds time) {
        logic.clipHoldMode = mode;
        advance (0ms, 0.0f, true);
        advance (time, 0.0f);
        return meter.clip;
    };

    EXPECT_FALSE (clipAfter (Hold::off, 1ms));
    EXPECT_TRUE (clipAfter (Hold::twoSeconds, 1999ms));
    EXPECT_FALSE (clipAfter (Hold::twoSeconds, 2000ms));
    EXPECT_TRUE (clipAfter (Hold::forever, 60s));
}

TEST_F (MeterBallistics, aSignalIsPresentAboveTheThreshold)
{
    EXPECT_FALSE (advance (0ms, -60.0f));
    EXPECT_TRUE (advance (0ms, -59.9f));
}

// The word 0x4000 is full level, 0 dB, and 0x7fff is nearly twice that, hence 6.02 dB. The sign
// bit marks the over, so INT16_MIN is an over with no level at all.
TEST (MeterWords, holdALevelAndAnOver)
{
    const MeterLogic logic;

    EXPECT_EQ (logic.convertMeterWord (0x4000).levelDb, 0.0f);
    EXPECT_FALSE (logic.convertMeterWord (0x4000).clip);
    EXPECT_NEAR (logic.convertMeterWord (0x7fff).levelDb, 6.02f, 0.001f);

    const auto onlyOver = logic.convertMeterWord (INT16_MIN);
    EXPECT_TRUE (onlyOver.clip);
    EXPECT_TRUE (std::isinf (onlyOver.levelDb) && onlyOver.levelDb < 0.0f);
}

}
