/*
 * Measures the channel strip from outside, mostly as the gain in dB that a sine gets at a given
 * frequency and level. The fixture turns the drive off, so that a test hears just the filters and
 * the compressor it sets up. Silence, broken samples and the print rack are covered by feeding
 * blocks or state data to the processor directly.
 */
#include "effects/channel-strip/ChannelStripSound.h"
#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"
#include "tests/support/EffectTest.h"
#include "tests/support/SineGain.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

namespace
{

class ChannelStripPlugin : public EffectTest<VantorChannelStripAudioProcessor>
{
protected:
    ChannelStripPlugin() { set (p.drive, 0.0f); }

    // The default level of -40 dBFS stays well below the threshold of -20 used here, which suits
    // tests of the filters.
    double gainDbAt (double frequency, double levelDbfs = -40.0) { return sineGainDb (processor, frequency, levelDbfs); }

    void restore (const void* data, std::size_t size) { processor.setStateInformation (data, static_cast<int> (size)); }
};

}

TEST_F (ChannelStripPlugin, compressesWithItsWideKneeAndMakesUp)
{
    set (p.threshold, -20.0f);
    EXPECT_NEAR (gainDbAt (1000.0, -60.0), 5.0, 0.05); // 3/8 of the 40/3 dB that 3:1 takes from 0 dBFS

    set (p.ratio, 2.0f);
    // The 2 is the position of the highest ratio, not 2:1. By the same rule as above, 6.75 is 3/8
    // of 18 dB, which is what 10:1 takes from a level 20 dB over the threshold.
    EXPECT_NEAR (gainDbAt (1000.0, -60.0), 6.75, 0.05);
    EXPECT_LT (gainDbAt (1000.0, 0.0), 6.75 - 15.0);
    EXPECT_GT (processor.gainReductionPeak, 15.0f);

    set (p.mix, 0.0f);
    EXPECT_NEAR (gainDbAt (1000.0, 0.0), 0.0, 0.01);

    set (p.compressorIsOn, 0.0f);
    // The result doesn't matter. Audio has to run once more for the peak to be written anew.
    gainDbAt (1000.0, 0.0);
    EXPECT_EQ (processor.gainReductionPeak, 0.0f);
}

TEST_F (ChannelStripPlugin, givesSilenceForSilence)
{
    juce::AudioBuffer<float> audio (2, 512);
    juce::MidiBuffer midi;
    processor.prepareToPlay (48000.0, 512);

    for (const auto drive : { 0.1f, 10.0f, 0.0f, 5.0f })
    {
        set (p.drive, drive);
        // processBlock() works in place, so the buffer holds the last output and is cleared again.
        audio.clear();
        processor.processBlock (audio, midi);
        EXPECT_EQ (audio.getMagnitude (0, 512), 0.0f) << drive;
    }
}

TEST_F (ChannelStripPlugin, theHighPassFiltersTheSoundOrWhatTheCompressorHears)
{
    set (p.highPassFrequency, 300.0f);
    EXPECT_LT (gainDbAt (100.0), -15.0);

    set (p.highPassIsInPath, 0.0f);
    EXPECT_NEAR (gainDbAt (100.0), 0.0, 0.01);

    set (p.threshold, -20.0f);
    EXPECT_GT (gainDbAt (100.0, 0.0), gainDbAt (1000.0, 0.0) + 5.0); // the side chain hardly reacts to bass
}

TEST_F (ChannelStripPlugin, theOrderDecidesWhatTheCompressorHears)
{
    set (p.midFrequency, 1000.0f);
    set (p.midGain, 15.0f);
    set (p.threshold, -20.0f);
    // The boost lifts the tone from -20 to about -5 dBFS before the compressor, which then reduces
    // it more than in the other order.
    const auto equalisedFirst = gainDbAt (1000.0, -20.0);

    set (p.equaliserComesFirst, 0.0f);
    EXPECT_GT (gainDbAt (1000.0, -20.0), equalisedFirst + 3.0);
}

TEST_F (ChannelStripPlugin, shelvesSoundWhereTheirKnobsTravelLeads)
{
    // The knob shows 35 to 300 Hz, but the shelf is really at 100 to 500 Hz. A shelf has half its gain at its frequency.
    set (p.lowShelfFrequency, 35.0f);
    set (p.lowShelfGain, 12.0f);
    EXPECT_NEAR (gainDbAt (100.0), 6.0, 0.1);

    set (p.lowShelfFrequency, 300.0f);
    EXPECT_NEAR (gainDbAt (500.0), 6.0, 0.1);
}

TEST_F (ChannelStripPlugin, aPrintRackLeavesTheReductionToTheInterface)
{
    set (p.threshold, -20.0f);
    // An array, because the zero byte in the middle would end a plain C string. sizeof counts it
    // and the closing zero too.
    const char command[] = "VMRL_Command\0VantorMirel-1::PRN";
    restore (command, sizeof (command));

    EXPECT_TRUE (processor.hostLink.isPrintInstance());
    EXPECT_NEAR (gainDbAt (1000.0, 0.0), 5.0, 0.05); // the make-up alone
    EXPECT_FLOAT_EQ (p.threshold, -20.0f);

    // A link command in a preset file is refused.
    EXPECT_FALSE (processor.loadPreset ("VMRL_Command\0Other", 19));
    EXPECT_TRUE (processor.hostLink.isPrintInstance());
}

TEST_F (ChannelStripPlugin, oneBadSampleCostsOneBlock)
{
    // Drive, equaliser and compressor all work here, so a bad value could linger in any of them.
    set (p.drive, 5.0f);
    set (p.midGain, 6.0f);
    set (p.threshold, -20.0f);

    constexpr int blockSize = 512;

    for (const auto bad : { std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity() })
    {
        processor.prepareToPlay (48000.0, blockSize);

        juce::AudioBuffer<float> audio (2, blockSize);
        juce::MidiBuffer midi;
        audio.clear();
        audio.setSample (1, 100, bad);
        processor.processBlock (audio, midi);
        EXPECT_EQ (audio.getMagnitude (0, blockSize), 0.0f);

        // Any comparison with NaN is false, so this fails as well if the bad sample is still in
        // the filters.
        EXPECT_GT (gainDbAt (1000.0), 0.0);
    }
}

}
