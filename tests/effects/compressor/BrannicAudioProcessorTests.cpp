/*
 * Feeds the compressor a constant signal for a second and compares what comes out with figures
 * worked out by hand from threshold, ratio and make-up gain. The input is steady, so the gain
 * settles and one last sample is enough to read it. Settings made early in a test stay in force
 * for its later expectations, so their order matters. Other tests carry a saved state or an old
 * preset into a processor and read the parameters back, or drain the feed that a level display
 * would read.
 */
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "tests/support/EffectTest.h"
#include "tests/support/LegacyPreset.h"

#include <gtest/gtest.h>

#include <cmath>

namespace Vantor::Test
{

namespace
{

class Brannic : public EffectTest<BrannicAudioProcessor>
{
protected:
    /** What a constant input becomes after a second, in both channels. */
    float processConstant (float left, float right)
    {
        constexpr int blockSize = 480;
        juce::AudioBuffer<float> audio (2, blockSize);
        juce::MidiBuffer midi;

        processor.prepareToPlay (48000.0, blockSize);

        // 100 blocks of 480 samples are one second at 48 kHz. The buffer is refilled for each
        // block because processBlock overwrites it with its output.
        for (int block = 0; block < 100; ++block)
        {
            juce::FloatVectorOperations::fill (audio.getWritePointer (0), left, blockSize);
            juce::FloatVectorOperations::fill (audio.getWritePointer (1), right, blockSize);
            processor.processBlock (audio, midi);
        }

        return audio.getSample (0, blockSize - 1);
    }

    // The input has to be above zero, for it is both the divisor and part of the logarithm.
    float gainDbFor (float input) { return 20.0f * std::log10 (processConstant (input, input) / input); }

    void restoreInto (BrannicAudioProcessor& other)
    {
        juce::MemoryBlock state;
        processor.getStateInformation (state);
        other.setStateInformation (state.getData(), static_cast<int> (state.getSize()));
    }
};

}

TEST_F (Brannic, compressesAndMakesUpByTheBook)
{
    EXPECT_EQ (processConstant (0.9f, -0.5f), 0.9f); // the default settings change nothing

    set (p.threshold, -20.0f);
    set (p.ratio, 4.0f);
    EXPECT_NEAR (gainDbFor (0.3162f), -7.5f + 5.625f, 0.005f); // 10 dB too loud, and 3/8 of 15 dB
    // -20 + 10 / 4 = -17.5. Automatic gain is still on here, so the computed level leaves the
    // make-up out.
    EXPECT_NEAR (processor.computeOutputLevel (-10.0f), -17.5f, 0.001f);

    set (p.autoGain, 0.0f);
    EXPECT_NEAR (gainDbFor (0.3162f), -7.5f, 0.005f);
    // The left channel alone, at -40 dBFS, would stay under the threshold. The right one at -10
    // dBFS sets the gain for both.
    EXPECT_NEAR (processConstant (0.01f, 0.3162f), 0.01f * std::pow (10.0f, -7.5f / 20.0f), 1e-5f); // the louder channel counts

    set (p.mix, 0.0f);
    EXPECT_EQ (processConstant (0.3162f, 0.3162f), 0.3162f);
}

TEST_F (Brannic, measuresAndLetsHearTheFilteredSideChain)
{
    set (p.threshold, -20.0f);
    set (p.highPassIsOn, 1.0f);
    // The ratio is not set in this test. The 10 dB come from 20 * (1 - 1/2), so they rest on a
    // default ratio of 2.
    EXPECT_NEAR (gainDbFor (0.3162f), 0.375f * 10.0f, 0.001f); // the high-pass blocks DC, so only the make-up gain remains

    set (p.sideChainListen, 1.0f);
    EXPECT_NEAR (processConstant (0.3162f, 0.3162f), 0.0f, 1e-6f);
}

TEST_F (Brannic, keepsItsTimesAndThoseOfTheStyles)
{
    // The style comes first, so that the times set after it are kept as those of style 2 and not
    // of style 0.
    set (p.style, 2.0f); // Leveler
    set (p.attack, 30.0f);
    set (p.release, 900.0f);

    BrannicAudioProcessor other ({ .name = "Brannic" }, makeSound);
    restoreInto (other);

    EXPECT_FLOAT_EQ (other.parameters.attack, 30.0f);
    EXPECT_FLOAT_EQ (other.styleTimes[2].attackMs, 30.0f);
    EXPECT_FLOAT_EQ (other.styleTimes[2].releaseMs, 900.0f);
    EXPECT_FLOAT_EQ (other.styleTimes[0].attackMs, 10.0f);
    EXPECT_FLOAT_EQ (other.styleTimes[0].releaseMs, 100.0f);

    // A style that locks its times keeps them whatever the state says.
    set (p.style, 1.0f);
    restoreInto (other);
    EXPECT_FLOAT_EQ (other.styleTimes[1].releaseMs, 3.4f);
    EXPECT_FLOAT_EQ (styleSettings[2].getHoldMs (1850.0f), 125.0f);
}

TEST_F (Brannic, readsOldDictionariesByTheOrderOfItsParameters)
{
    const auto preset = legacyPreset ({ { "1", -12.5 }, { "7", 2.0 }, { "14", 6.0 }, { "18", 1.0 }, { "22", 40.0 } });
    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_FLOAT_EQ (p.threshold, -12.5f);
    EXPECT_EQ (p.style.getCurrentChoiceName(), "Leveler");
    EXPECT_FLOAT_EQ (p.filterGain, 6.0f);
    EXPECT_TRUE (p.sideChainListen);
    EXPECT_FLOAT_EQ (p.releaseHold, 40.0f);
}

TEST_F (Brannic, tellsItsLevelsWhileADisplayListens)
{
    LevelPoint point;
    set (p.threshold, -20.0f);
    set (p.ratio, 4.0f);
    processConstant (0.3162f, 0.1f);
    EXPECT_FALSE (processor.levelFeed.pull (point));

    processor.levelFeed.setListening (true);
    processConstant (0.3162f, 0.1f);

    // 100 points of 256 samples cover about 0.53 s, and the second just played yields 187 whole
    // points.
    for (int i = 0; i < 100; ++i) // until the attack is over
        ASSERT_TRUE (processor.levelFeed.pull (point));

    EXPECT_EQ (point.numSamples, 256);
    EXPECT_FLOAT_EQ (point.inputPeak, 0.3162f);
    EXPECT_NEAR (point.gainDb, -7.5f, 0.005f);
    EXPECT_NEAR (point.outputPeak, 0.3162f * std::pow (10.0f, -7.5f / 20.0f), 1e-4f); // before make-up
    EXPECT_NE (processor.analysisFeed.front(), nullptr);
}

}
