/*
 * Checks the gain of the equaliser at 60 Hz and 8164 Hz and its reading of old presets. Even with
 * its knobs at zero it has some gain of its own, so that is measured first and subtracted from the
 * later readings.
 */
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cSound.h"
#include "tests/support/EffectTest.h"
#include "tests/support/LegacyPreset.h"
#include "tests/support/SineGain.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

using Rtv2c = EffectTest<Rtv2cAudioProcessor>;

TEST_F (Rtv2c, boostsAndAttenuatesWhereItsSwitchesSay)
{
    set (p.lowFrequency, 2.0f);
    const auto flatLow = sineGainDb (processor, 60.0), flatHigh = sineGainDb (processor, 8164.0);
    EXPECT_NEAR (flatLow, 0.79, 0.02);

    set (p.lowBoost, 10.0f);
    EXPECT_NEAR (sineGainDb (processor, 60.0) - flatLow, 14.16, 0.02);

    set (p.lowBoost, 0.0f);
    set (p.highBoost, 10.0f);
    set (p.highBoostFrequency, 3.0f);
    EXPECT_NEAR (sineGainDb (processor, 8164.0) - flatHigh, 20.7, 0.05);

    set (p.highBandwidth, 10.0f);
    // A wider band lowers the peak: the same boost gives 11.5 dB instead of 20.7.
    EXPECT_NEAR (sineGainDb (processor, 8164.0) - flatHigh, 11.5, 0.1);

    set (p.highAtten, 10.0f);
    EXPECT_LT (sineGainDb (processor, 8164.0) - flatHigh, 0.0);

    set (p.isIn, 0.0f);
    // Switched out, it still has the gain that it had with flat knobs, not 0 dB.
    EXPECT_NEAR (sineGainDb (processor, 8164.0), flatHigh, 0.001);
}

TEST_F (Rtv2c, readsOldFrequenciesInHz)
{
    const auto preset = legacyPreset ({ { "2", 3.0 }, { "3", 40.0 }, { "5", 9000.0 }, { "7", 15000.0 }, { "8", 6.5 }, { "9", 0.0 } });
    // Switched out beforehand, so that only the 0 under "9", which means in, can turn it on again.
    set (p.isIn, 0.0f);

    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_FLOAT_EQ (p.lowAtten, 3.0f);
    EXPECT_EQ (p.lowFrequency.getCurrentValueAsText(), "60 Hz") << "the limits lie close above each frequency";
    EXPECT_EQ (p.highBoostFrequency.getCurrentValueAsText(), "10 kHz");
    EXPECT_EQ (p.highAttenFrequency.getCurrentValueAsText(), "20 kHz");
    EXPECT_FLOAT_EQ (p.highBandwidth, 6.5f);
    EXPECT_TRUE (p.isIn);
}

}
