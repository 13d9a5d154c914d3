#include "effects/channel-strip/core/DriveStage.h"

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

}
