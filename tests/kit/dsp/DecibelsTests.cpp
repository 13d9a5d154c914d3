/*
 * Checks both decibel conversions against std::pow in double precision, from -180 to 100 dB, and
 * demands exact results at 0 dB.
 */
#include "kit/dsp/Decibels.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Test
{

TEST (Decibels, areExactEnoughForMeasuring)
{
    EXPECT_EQ (dbToGain (0.0f), 1.0f);
    EXPECT_EQ (gainToDb (1.0f), 0.0f);

    for (double db = -180.0; db < 100.0; db += 0.037)
    {
        const auto gain = std::pow (10.0, db / 20.0);
        EXPECT_NEAR (gainToDb (static_cast<float> (gain)), db, 0.00003);
        EXPECT_NEAR (dbToGain (static_cast<float> (db)) / gain, 1.0, 0.000003);
    }
}

}
