/*
 * Feeds single samples through a new DriveStage and compares them with the curve worked out by
 * hand, once for the soft clipper alone and once without any drive.
 */
#include "effects/channel-strip/core/DriveStage.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

/** Returns what a new stage makes of one sample on its second channel. */
float saturate (float x, float cubicDrive, float softClipDrive)
{
    DriveStage stage;
    stage.setDrive (cubicDrive, softClipDrive);

    juce::AudioBuffer<float> source (2, 1), destination (2, 1);
    source.clear();
    source.setSample (1, 0, x);
    stage.process (source, destination);

    // The sample goes into the second channel, so the first one has to stay silent.
    EXPECT_EQ (destination.getSample (0, 0), 0.0f);
    return destination.getSample (1, 0);
}

}

TEST (DriveStage, softClipFollowsItsParabola)
{
    EXPECT_NEAR (saturate (0.0001f, 0.0f, 1.0f) / 0.0001f, 3.94f, 0.01f); // 0.98 x 2 x 2 + 0.02
    // That is -0.245 - 0.01 = -0.255, and the negative input shows that the curve is odd.
    EXPECT_NEAR (saturate (-0.5f, 0.0f, 1.0f), -0.98f * 0.25f - 0.01f, 1e-6f); // at its threshold
}

TEST (DriveStage, isTransparentWithoutDriveUpToFullScale)
{
    for (const auto x : { 0.5f, 0.7f, -0.9f, -1.0f, 0.1f, 0.0f })
        EXPECT_NEAR (saturate (x, 0.0f, 0.0f), x, 1e-7f);

    EXPECT_EQ (saturate (1.5f, 0.0f, 0.0f), 1.0f);
}

}
