/*
 * Measures the compressor's settled gain with sines and compares it with fixed figures, then
 * checks the meter, the recovery from a bad sample and the reading of text and old presets. The
 * cell reacts slowly, so each measurement plays for eight seconds, and some calls are made only
 * for the audio they play.
 */
#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "tests/support/EffectTest.h"
#include "tests/support/LegacyPreset.h"
#include "tests/support/SineGain.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

namespace
{

class Vell5c : public EffectTest<Vell5cAudioProcessor>
{
protected:
    /** After eight seconds, for the cell takes its time. */
    double gainDbAt (double frequency, double levelDbfs) { return sineGainDb (processor, frequency, levelDbfs, 8); }
};

}

TEST_F (Vell5c, reducesWhatItSees)
{
    EXPECT_NEAR (gainDbAt (1000.0, -40.0), 0.085, 0.005);

    set (p.peakReduction, 5.0f);
    EXPECT_NEAR (gainDbAt (1000.0, -10.0), -15.6, 0.1);

    set (p.limiterMode, 1.0f);
    // With the same knob and tone the limiter reduces 2.2 dB more than the compressor does.
    EXPECT_NEAR (gainDbAt (1000.0, -10.0), -17.8, 0.1);

    set (p.limiterMode, 0.0f);
    set (p.highPassFrequency, 250.0f);
    EXPECT_GT (gainDbAt (60.0, -10.0), gainDbAt (1000.0, -10.0) + 8.0); // the side chain's high-pass has removed the bass
}

TEST_F (Vell5c, theNeedleShowsReductionOrOutput)
{
    set (p.peakReduction, 5.0f);
    set (p.meterShowsOutput, 0.0f);
    gainDbAt (1000.0, -10.0);
    EXPECT_NEAR (processor.meter.getLevel (0), -15.6f, 0.3f);
    EXPECT_FALSE (p.meterShowsOutput.get());

    set (p.meterShowsOutput, 1.0f);
    gainDbAt (1000.0, -10.0);
    // The tone goes in at -10 dBFS and is reduced by 15.6 dB, so the output level is -25.6 dB.
    EXPECT_NEAR (processor.meter.getLevel (0), -25.6f, 0.5f); // the output
}

TEST_F (Vell5c, oneBadSampleCostsOneBlock)
{
    set (p.peakReduction, 5.0f);
    const auto before = gainDbAt (1000.0, -20.0);

    juce::AudioBuffer<float> audio (2, 480);
    juce::MidiBuffer midi;
    audio.clear();
    // Without special care a NaN would stay in the feedback of filters and cell for good. The
    // block that holds it comes out silent, and the gain afterwards is the same as before.
    audio.setSample (0, 100, std::numeric_limits<float>::quiet_NaN());
    processor.processBlock (audio, midi);

    EXPECT_EQ (audio.getMagnitude (0, 480), 0.0f);
    EXPECT_NEAR (gainDbAt (1000.0, -20.0), before, 0.1);
}

TEST_F (Vell5c, understandsWhatItShowsAndWhatWasStored)
{
    auto& mix = static_cast<juce::RangedAudioParameter&> (p.mix);
    // A number with a percent sign is divided by 100, and one without it is taken as it stands, so
    // both texts mean one half.
    EXPECT_FLOAT_EQ (mix.getValueForText ("50.00 %"), 0.5f);
    EXPECT_FLOAT_EQ (mix.getValueForText ("0.5"), 0.5f);

    // In an older preset, a 1 under the key "5" makes the needle show the gain reduction.
    const auto preset = legacyPreset ({ { "2", 7.5 }, { "4", std::numeric_limits<double>::infinity() }, { "5", 1.0 } });
    EXPECT_TRUE (processor.loadPreset (preset.getData(), preset.getSize()));
    EXPECT_FLOAT_EQ (p.peakReduction, 7.5f);
    // Infinity is not limited to the top of the range. The filter stays at 20 Hz, far below the
    // 250 Hz that it accepts elsewhere.
    EXPECT_FLOAT_EQ (p.highPassFrequency, 20.0f);
    EXPECT_FALSE (p.meterShowsOutput);
}

}
