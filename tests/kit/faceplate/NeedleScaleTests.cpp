/*
 * Checks that a level is turned into a needle angle along straight lines between the points of a
 * scale, and that levels beyond a scale stay at its end.
 */
#include "kit/faceplate/meter/NeedleScale.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

TEST (NeedleScale, runsStraightBetweenItsPointsAndStopsAtItsEnds)
{
    using namespace NeedleScale;

    EXPECT_NEAR (getAngle (outputLevel, -4.5f), 8.7f, 1.0e-4f);
    EXPECT_NEAR (getAngle (gainReduction, -15.0f), -45.4f, 1.0e-4f);
    EXPECT_EQ (getAngle (gainReduction, -5.0f), -21.4f);
    EXPECT_EQ (getAngle (outputLevel, 2.0f), 51.8f);
    EXPECT_EQ (getAngle (outputLevel, -30.0f), -54.6f);
    // A level that is no number rests at the low end.
    EXPECT_EQ (getAngle (outputLevel, std::numeric_limits<float>::quiet_NaN()), -54.6f);
}

}
