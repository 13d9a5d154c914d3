/*
 * Checks the equaliser's gain at single frequencies, its independence of the block length and its
 * reading of old presets. For the block length, processInBlocks() plays the same noise through a
 * fresh processor with the same parameter jumps, so that two runs differ only in how the audio is
 * cut up.
 */
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "effects/tube-midrange-eq/Kln4Sound.h"
#include "tests/support/EffectTest.h"
#include "tests/support/LegacyPreset.h"
#include "tests/support/SineGain.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Vantor::Test
{

using Kln4 = EffectTest<Kln4AudioProcessor>;

namespace
{

/** Noise through a fresh equaliser in blocks of one length. After 1,000 samples a few knobs and switches jump. */
std::vector<float> processInBlocks (int blockSize)
{
    Kln4AudioProcessor processor ({ .name = "KLN-4" }, makeSound);
    processor.setRateAndBufferSizeDetails (48000.0, blockSize);
    processor.prepareToPlay (48000.0, blockSize);

    juce::Random random (1);
    juce::MidiBuffer midi;
    std::vector<float> output;

    for (const auto end : { 1000, 4000 })
    {
        while (static_cast<int> (output.size()) < end)
        {
            // The last block before a jump is shortened, so the parameters change at exactly
            // sample 1,000. With 441 the blocks are 441, 441 and 118 samples long.
            juce::AudioBuffer<float> audio (2, std::min (blockSize, end - static_cast<int> (output.size())));

            // The samples form the outer loop, so random numbers go to the channels in the same
            // order for any block length. With the loops swapped each length would get its own
            // noise.
            for (int i = 0; i < audio.getNumSamples(); ++i)
                for (int channel = 0; channel < 2; ++channel)
                    audio.setSample (channel, i, random.nextFloat() - 0.5f);

            processor.processBlock (audio, midi);
            output.insert (output.end(), audio.getReadPointer (1), audio.getReadPointer (1) + audio.getNumSamples());
        }

        // This also runs after sample 4,000, where it no longer affects the output.
        set (processor.parameters.lowBoost, 7.0f);
        set (processor.parameters.midCut, 10.0f);
        set (processor.parameters.midCutFrequency, 6.0f);
    }

    return output;
}

}

TEST_F (Kln4, boostsAndCutsWhereItsSwitchesSay)
{
    set (p.lowBoost, 10.0f);
    EXPECT_NEAR (sineGainDb (processor, 209.4), 11.62, 0.02);

    set (p.lowBoost, 0.0f);
    set (p.midCut, 10.0f);
    set (p.midCutFrequency, 3.0f);
    EXPECT_NEAR (sineGainDb (processor, 721.8), -10.40, 0.02);

    set (p.midCut, 0.0f);
    set (p.highBoost, 10.0f);
    set (p.highBoostFrequency, 4.0f);
    EXPECT_NEAR (sineGainDb (processor, 5100.0), 8.86, 0.02);

    set (p.isIn, 0.0f);
    EXPECT_NEAR (sineGainDb (processor, 5100.0), 0.0, 0.02);
    // The tone is at 0 dBFS here, loud enough for the tube to bend it a little although the
    // equaliser is out.
    EXPECT_LT (sineGainDb (processor, 1000.0, 0.0), -0.005) << "the tube goes on working";
}

TEST_F (Kln4, soundsTheSameInBlocksOfAnyLength)
{
    const auto expected = processInBlocks (1);

    for (const auto blockSize : { 5, 64, 441 })
        EXPECT_EQ (processInBlocks (blockSize), expected) << blockSize;
}

TEST_F (Kln4, readsOldFrequenciesInHz)
{
    const auto preset = legacyPreset ({ { "0", 1.0 }, { "1", 4.5 }, { "2", 500.0 }, { "4", 1600.0 }, { "6", 1700.0 }, { "7", 1.0 } });
    set (p.highBoostFrequency, 2.0f);

    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_TRUE (p.bypass);
    EXPECT_FLOAT_EQ (p.lowBoost, 4.5f);
    EXPECT_EQ (p.lowFrequency.getCurrentValueAsText(), "500 Hz");
    // Old presets hold a frequency and not the position of the switch. 1600 Hz is just above the
    // limit, so it falls to the next position.
    EXPECT_EQ (p.midCutFrequency.getCurrentValueAsText(), "2 kHz") << "the limit lies at 1550 Hz";
    EXPECT_EQ (p.highBoostFrequency.getCurrentValueAsText(), "1.5 kHz");
    // The stored switch has the opposite sense: a 1 under "7" means that the equaliser is out.
    EXPECT_FALSE (p.isIn);
}

}
