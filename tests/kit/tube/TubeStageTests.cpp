#include "kit/tube/TubeStage.h"
#include "tests/support/Signals.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace Vantor::Test
{

namespace
{

TubeStage stageWith (int curveType, float drive)
{
    TubeStage stage;
    stage.setCurveType (curveType);
    stage.setDrive (drive);
    return stage;
}

/** What a constant settles at: the band filter then passes all of it. */
float settled (TubeStage stage, float x)
{
    auto y = 0.0f;

    for (int i = 0; i < 2000; ++i)
        y = stage.processSample (x, 0);

    return y;
}

}

TEST (TubeStage, otherCurvesPassTheSignalBitForBit)
{
    for (const auto type : { 0, 8, -1 })
    {
        auto stage = stageWith (type, 1.0f);
        EXPECT_EQ (stage.processSample (0.3f, 0), 0.3f);
        EXPECT_EQ (stage.processSample (-7.1f, 1), -7.1f);
    }
}

TEST (TubeStage, curve1AddsTheHarmonicsOfItsPolynomial)
{
    auto stage = stageWith (1, 0.25f);
    const auto process = [&stage] (float x) { return stage.processSample (x, 0); };

    // Chebyshev: the third harmonic of a full sine is 0.2 d^4, the second 0.025 d^4, both less what the band filter takes.
    EXPECT_NEAR (harmonicDbfs (process, 3), -62.2, 0.1);
    EXPECT_NEAR (harmonicDbfs (process, 2), -80.2, 0.1);
}

TEST (TubeStage, curvesShapeASettledValueAsTheirFormulas)
{
    const struct
    {
        int type;
        float drive, input, expected;
    } rows[] = {
        { 1, 0.0f, 0.5f, 0.5f },
        { 1, 1.0f, 0.0f, -0.025f }, // the DC offset, which nothing removes
        { 2, 1.0f, 0.0f, -0.025f }, // -c2 + c4 - c6
        { 3, 0.0f, 0.4f, 0.4f },
        { 3, 0.0f, 0.75f, 0.6875f }, // on the upper parabola
        { 3, 0.0f, 2.0f, 0.75f },
        { 3, 0.0f, -0.9f, -0.7f },
        { 4, 1.0f, 1.0f, 0.375f }, // 0.5 x the upper ceiling
        { 4, 1.0f, -1.0f, -0.2f },
    };

    for (const auto& row : rows)
        EXPECT_NEAR (settled (stageWith (row.type, row.drive), row.input), row.expected, 0.0001f) << "curve " << row.type << ", " << row.input;
}

TEST (TubeStage, channelsDoNotDisturbEachOther)
{
    for (const auto type : { 1, 2, 3, 5, 7 })
    {
        auto alone = stageWith (type, 0.5f);
        auto both = stageWith (type, 0.5f);

        for (int i = 0; i < 200; ++i)
        {
            const auto x = std::sin (0.1f * static_cast<float> (i));
            const auto y = both.processSample (x, 0);
            both.processSample (0.9f, 1);
            ASSERT_EQ (alone.processSample (x, 0), y) << "curve " << type;
        }
    }
}

TEST (TubeStage, tellsABadSampleAndForgetsIt)
{
    for (const auto type : { 1, 3, 6 })
    {
        auto stage = stageWith (type, 0.5f);
        stage.processSample (std::numeric_limits<float>::infinity(), 1);
        EXPECT_FALSE (stage.isFinite()) << "curve " << type;

        stage.reset();
        EXPECT_TRUE (stage.isFinite());
        EXPECT_TRUE (std::isfinite (stage.processSample (0.5f, 1)));
    }
}

}
