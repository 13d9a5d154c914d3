/*
 * Checks the conversions between the gain of a preamp in dB and what the dial of the emulated
 * model shows, the taper of the output knob, and the gain ranges offered for each input kind. They
 * are plain functions of model, input kind and pad, with no state between calls. Conversions are
 * tested in both directions, so the tables behind them must be reversible within their range.
 */
#include "glue/device/InputKinds.h"
#include "glue/device/PreampModels.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

using namespace PreampModels;

TEST (PreampModels, theEmulationsDialsReadLikeTheirModels)
{
    struct Case
    {
        int model;
        bool pad;
        float dial, gainDb;
    };

    // With the pad in, the vt57 dial stands for 20 dB less: 5 means 51 dB without it and 31 dB
    // with it. For corvane the dial shows the gain itself.
    const Case cases[] = {
        { vt66, false, 20.0f, 16.2f },
        { vt66, false, 42.0f, 38.28f }, // two fifths of the way from 36.2 to 41.4
        { vt66, false, 80.0f, 75.8f },
        { vt66, true, 42.0f, 38.28f }, // the pad does not change what this dial says
        { vt57, false, 5.0f, 51.0f },
        { vt57, true, 5.0f, 31.0f },
        { corvane, true, 30.0f, 30.0f },
    };

    for (const auto& row : cases)
    {
        EXPECT_NEAR (displayGainToDb (row.dial, row.model, row.pad), row.gainDb, 1.0e-4f) << row.dial;
        EXPECT_NEAR (quantiseGain (row.gainDb, row.model, row.pad), row.dial, 1.0e-4f) << row.gainDb;
    }
}

TEST (PreampModels, everyLookUpEndsInsideItsRange)
{
    constexpr auto infinity = std::numeric_limits<float>::infinity();

    // NaN compares false with everything, so isHigh is false for it and the low end of each range
    // is expected, as for minus infinity.
    for (const auto gain : { -infinity, -1000.0f, 1000.0f, infinity, std::numeric_limits<float>::quiet_NaN() })
    {
        const auto isHigh = gain > 0.0f;

        EXPECT_EQ (displayGainToDb (gain, vt66, false), isHigh ? 75.8f : 16.2f);
        EXPECT_EQ (quantiseGain (gain, vt57, true), isHigh ? 10.0f : 0.0f);
        EXPECT_EQ (outputDbToPosition (gain), isHigh ? 1.0f : 0.0f);
        EXPECT_EQ (outputPositionToDb (gain), isHigh ? 12.0f : -60.0f);
    }
}

// The travel is not even: on a straight line from -60 to 12 dB the middle would be -24 dB, but
// here it is -15 dB.
TEST (PreampModels, theOutputKnobHasItsTaper)
{
    EXPECT_NEAR (outputDbToPosition (3.0f), 0.8405f, 1.0e-6f); // half-way from 0.799 to 0.882
    EXPECT_FLOAT_EQ (outputPositionToDb (0.5f), -15.0f);
    EXPECT_NEAR (outputPositionToDb (0.8405f), 3.0f, 1.0e-5f);
}

TEST (PreampModels, offerTheGainsOfTheirInputKinds)
{
    using Gains = juce::Range<float>;

    // An empty range, Gains(), says that there is no gain to set. gainRange is in dB, while
    // displayGainRange is in the units of the dial, so the vt57 has 0 to 57 in one and 0 to 10 in
    // the other.
    EXPECT_EQ (gainRange (4, InputKind::internalMic, false), Gains (0.0f, 45.0f));
    EXPECT_EQ (gainRange (vt57, InputKind::mic, true), Gains (0.0f, 57.0f));
    EXPECT_EQ (gainRange (10, InputKind::instrument, false), Gains());
    EXPECT_EQ (displayGainRange (vt66, InputKind::instrument), Gains (20.0f, 80.0f));
    EXPECT_EQ (displayGainRange (vt57, InputKind::mic), Gains (0.0f, 10.0f));
    EXPECT_EQ (defaultDisplayGain (vt66, InputKind::mic), 42.0f);
    EXPECT_EQ (defaultDisplayGain (3, InputKind::instrument), 10.0f);

    // Line inputs offer no gain on any of these models, and the loop runs one code past each end
    // to include unknown ones.
    for (int model = -1; model <= 11; ++model)
        EXPECT_EQ (gainRange (model, InputKind::plus4dBu, true), Gains()) << model;

    for (const auto model : { -1, 11 })
    {
        EXPECT_EQ (gainRange (model, InputKind::mic, false), Gains());
        EXPECT_EQ (quantiseGain (30.0f, model, false), 0.0f);
        EXPECT_EQ (defaultDisplayGain (model, InputKind::mic), 0.0f);
    }
}

}
