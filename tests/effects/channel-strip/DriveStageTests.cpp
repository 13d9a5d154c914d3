#include "effects/channel-strip/ChannelStripBiquad.h"
#include "effects/channel-strip/DriveStage.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (DriveStage, softClipFollowsItsParabola)
{
    DriveStage stage;
    EXPECT_EQ (stage.processSoftClip (0.7f), 0.7f);
    EXPECT_EQ (stage.processSoftClip (-1.0f), -1.0f);
    EXPECT_EQ (stage.processSoftClip (1.5f), 1.0f);

    stage.setDrive (1.0f);
    EXPECT_NEAR (stage.processSoftClip (0.0001f) / 0.0001f, 3.94f, 0.01f); // 0.98 x 2 x 2 + 0.02
    EXPECT_NEAR (stage.processSoftClip (-0.5f), -0.98f * 0.25f - 0.01f, 1e-6f); // at its threshold
}

TEST (DriveStage, isTransparentWithoutDrive)
{
    DriveStage stage;

    for (const auto x : { 0.5f, -0.9f, 0.1f, 0.0f })
        EXPECT_NEAR (stage.processSample (x, 1), x, 1e-7f);
}

TEST (ChannelStripBiquad, oneOfTwoPassesHasASlope)
{
    const auto isFirstOrder = [] (int kind) { return ChannelStripBiquad (kind, 48000.0, 1000.0f, 6.0f, 0.7f, true).getCoefficients().a2 == 0.0f; };

    EXPECT_TRUE (isFirstOrder (ChannelStripBiquad::slopeHighPass));
    EXPECT_TRUE (isFirstOrder (ChannelStripBiquad::slopeLowPass));
    EXPECT_FALSE (isFirstOrder (ChannelStripBiquad::highPass));
    EXPECT_FALSE (isFirstOrder (ChannelStripBiquad::lowPass));
}

TEST (ChannelStripBiquad, leavesTheOutputAloneWhileDisabled)
{
    ChannelStripBiquad filter (ChannelStripBiquad::peak, 48000.0, 1000.0f, 12.0f, 1.0f, false);
    const float input[] = { 1.0f, 1.0f };
    float output[] = { 5.0f, 6.0f };

    filter.process (input, output, 2);
    EXPECT_EQ (output[1], 6.0f);

    filter.design (true, 1000.0f, 12.0f, 1.0f, ChannelStripBiquad::peak);
    filter.process (input, output, 2);
    EXPECT_NE (output[1], 6.0f);
}

}
