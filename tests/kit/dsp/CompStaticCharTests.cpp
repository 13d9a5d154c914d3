#include "kit/dsp/CompStaticChar.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (CompStaticChar, bendsAtItsThreshold)
{
    const BasicCompStaticChar hard (-20.0f, 4.0f, 0.0f);
    EXPECT_FLOAT_EQ (hard.computeOutputLevel (-30.0f), -30.0f);
    EXPECT_FLOAT_EQ (hard.computeOutputLevel (-20.0f), -20.0f);
    EXPECT_FLOAT_EQ (hard.computeOutputLevel (-10.0f), -17.5f);

    // A knee of 20/35 reaches 10 dB to both sides; at the threshold it takes an eighth of its width times 1 - 1/ratio.
    const BasicCompStaticChar soft (-20.0f, 4.0f, 20.0f / 35.0f);
    EXPECT_FLOAT_EQ (soft.computeOutputLevel (-31.0f), -31.0f);
    EXPECT_NEAR (soft.computeOutputLevel (-20.0f), -20.0 - 0.75 * 20.0 / 8.0, 1e-4);
    EXPECT_NEAR (soft.computeOutputLevel (-9.9f), hard.computeOutputLevel (-9.9f), 1e-4);

    const BasicCompStaticChar limited (-40.0f, 30.0f, 0.0f, 12.0f);
    EXPECT_FLOAT_EQ (limited.computeOutputLevel (0.0f), -12.0f);
}

}
