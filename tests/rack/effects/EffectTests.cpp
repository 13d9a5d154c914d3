/*
 * Checks the rack's real effects by their sound, their saved state and the blocks of coefficient
 * words they export. The parameterised tests put each row of a table through the same rules: an
 * exact round trip, a clean restart, independence of block length and no heap calls while playing.
 * The tests after them compare measured tone gains, drawn responses and exported words for the
 * single processors. The word indices and byte counts are fixed numbers, so a change of a block's
 * layout or of the saved format has to be followed here.
 */
#include "kit/dsp/filters/Cookbook.h"
#include "kit/state/DictionaryBlob.h"
#include "rack/effects/CreateEffect.h"
#include "rack/effects/compressors/ModernCompProcessor.h"
#include "rack/effects/compressors/VintageCompProcessor.h"
#include "rack/effects/equalisers/KLN4Processor.h"
#include "rack/effects/equalisers/TubeHollinProcessor.h"
#include "tests/rack/support/Tone.h"
#include "tests/support/HeapCalls.h"
#include "tests/support/MessagePump.h"

#include <gmock/gmock.h>

namespace Vantor::Rack::Test
{

namespace
{

using Vantor::Test::deliverMessages;

// What is expected of one effect: the size of its encoded dictionary and of its two coefficient
// blocks. numStereoWords stays 0 for an effect whose stereo block is empty.
struct Kind
{
    const char* name;
    int identifier;
    std::size_t numSavedBytes, numMonoWords, numStereoWords = 0;
};

constexpr Kind kinds[] = {
    { .name = "equaliser", .identifier = 2, .numSavedBytes = 890, .numMonoWords = 34 },
    { .name = "modernCompressor", .identifier = 4, .numSavedBytes = 510, .numMonoWords = 30, .numStereoWords = 40 },
    { .name = "opticalCompressor", .identifier = 5, .numSavedBytes = 231, .numMonoWords = 84 },
    { .name = "programEq", .identifier = 3, .numSavedBytes = 250, .numMonoWords = 36 },
    { .name = "solidStateProgramEq", .identifier = 9, .numSavedBytes = 250, .numMonoWords = 36 },
    { .name = "midrangeEq", .identifier = 8, .numSavedBytes = 212, .numMonoWords = 32 },
};

/** As a DAW's automation does. Half of the switches end up on. */
void scramble (FXProcessor& effect, int seed)
{
    // Each parameter draws once, so the seed and the order of the parameters fix the values. A
    // discrete one gets an end of its range: 0.3 rounds to 0 and 0.7 to 1, and the steps between
    // are not reached.
    juce::Random random (seed);

    for (const auto& parameter : effect.getEffectParameters())
        parameter->setValue (parameter->isDiscrete() ? std::round (random.nextFloat()) : random.nextFloat());
}

// Plays the same noise at each call, as the seed is fixed, so that two results of equal length can
// be compared sample by sample. The result holds the left channel and then the right one.
std::vector<float> playNoise (FXProcessor& effect, int numSamples)
{
    std::vector<float> samples (2 * static_cast<std::size_t> (numSamples));
    juce::Random random (1);

    for (auto& sample : samples)
        sample = random.nextFloat() - 0.5f;

    // The buffer refers to the vector's memory, so the effect writes its output straight into the
    // samples that are returned.
    float* const channels[] = { samples.data(), samples.data() + numSamples };
    juce::AudioBuffer<float> audio (channels, 2, numSamples);
    juce::MidiBuffer midi;

    // Counting begins after the buffers above have been allocated, so that the calls counted are
    // those of processBlock.
    const Vantor::Test::HeapCalls heapCalls;
    effect.processBlock (audio, midi);
    EXPECT_EQ (heapCalls.count(), 0);
    return samples;
}

/** What the section that begins at a word of a block makes of a frequency. */
std::complex<double> responseAt (const std::vector<float>& block, std::size_t start, double frequencyHz, bool isFirstOrder = false)
{
    // at() checks the first word alone; the caller has to choose a start with a whole section of
    // three or five words behind it.
    const auto* w = &block.at (start);
    // A first-order section is exported as three words, so the two second-order terms are filled
    // in as zero.
    const auto section = isFirstOrder ? BiquadCoefficients { w[0], w[1], 0.0f, w[2], 0.0f }
                                      : BiquadCoefficients { w[0], w[1], w[2], w[3], w[4] };
    return getResponse (section, juce::MathConstants<double>::twoPi * frequencyHz / sampleRate);
}

// A factor of 2 gives 6.02 dB and a factor of 1 gives 0 dB. Gains of sections in series add up in
// this scale, but parallel sections have to be summed as complex numbers before the conversion.
double toDb (std::complex<double> response)
{
    return 20.0 * std::log10 (std::abs (response));
}

// The tolerance is relative: -49 may be off by 0.00049, while an expected 0 has to be met exactly.
// A word beyond the end of the block makes at() throw, which fails the test.
void expectWords (const std::vector<float>& block, const std::map<std::size_t, double>& expected)
{
    for (const auto& [word, value] : expected)
        EXPECT_NEAR (block.at (word), value, 1e-5 * std::abs (value)) << "word " << word;
}

class EveryRackEffect : public testing::TestWithParam<Kind>
{
protected:
    // Made anew for each test, as GoogleTest builds a fixture per test and sets its parameter
    // before the constructor runs.
    const std::unique_ptr<FXProcessor> effect = createEffect (GetParam().identifier);
};

}

TEST_P (EveryRackEffect, comesBackWithAllItsValues)
{
    scramble (*effect, 1);
    const auto saved = effect->makeDictionary();

    EXPECT_EQ (effect->getFXIdentifier(), GetParam().identifier);
    EXPECT_EQ (saved->encodedSize(), GetParam().numSavedBytes);
    // The encoded forms are compared, so a difference in an entry, and not just in a parameter's
    // value, shows up.
    EXPECT_EQ (writeDictionary (*createEffect (GetParam().identifier, saved.get())->makeDictionary()), writeDictionary (*saved));
}

TEST_P (EveryRackEffect, startsLikeANewInstanceWhateverPlayedBefore)
{
    effect->prepareEffect (sampleRate, 500, 2);

    for (int seed = 1; seed <= 6; ++seed)
    {
        // The reference gets its values before it is prepared and has played nothing. The used
        // effect keeps its history over the six seeds.
        const auto fresh = createEffect (GetParam().identifier);
        scramble (*fresh, seed);
        fresh->prepareEffect (sampleRate, 500, 2);

        scramble (*effect, 100 + seed);
        playNoise (*effect, 5000);
        // Preparing has to clear what the noise left in filters and detectors. The values come
        // after it, so they also must not start a glide from the old ones: the outputs are
        // compared for exact equality.
        effect->prepareEffect (sampleRate, 500, 2);
        effect->applyParameterDict (*fresh->makeDictionary()->getDictionary ("FXParameterDict"));

        EXPECT_TRUE (playNoise (*effect, 5000) == playNoise (*fresh, 5000)) << "seed " << seed;
    }
}

TEST_P (EveryRackEffect, movesTheSameInBlocksOfAnyLength)
{
    const auto playIn = [] (int blockSize) {
        const auto moving = createEffect (GetParam().identifier);
        moving->prepareEffect (sampleRate, blockSize, 2);
        // Changing the values after the preparation makes them move while the noise plays. The
        // 20000 samples arrive in one call, far above either prepared length, and the motion must
        // not depend on how they are divided.
        scramble (*moving, 3);
        return playNoise (*moving, 20000);
    };

    EXPECT_TRUE (playIn (5) == playIn (4096));
}

TEST_P (EveryRackEffect, hasItsCoefficientBlocksAlsoUnprepared)
{
    // No prepareEffect here: the words must already be complete and finite when no sample rate has
    // been given.
    effect->applyParameterDict (makeValues ({ { 0, 1.0 } }));
    const auto block = getBlock (*effect);

    ASSERT_EQ (block.size(), GetParam().numMonoWords);
    EXPECT_EQ (getBlock (*effect, true).size(), GetParam().numStereoWords);
    EXPECT_TRUE (std::all_of (block.begin(), block.end(), [] (float word) { return std::isfinite (word); }));
    expectWords (block, { { 0, 1.0 }, { 1, 1.0 }, { 2, 0.0 } });
}

// GoogleTest builds the test names from this, so the names in the table have to be unique and made
// of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P (, EveryRackEffect, testing::ValuesIn (kinds), [] (const auto& row) { return row.param.name; });

//==============================================================================
TEST (RackEqualiser, followsItsParametersBySamples)
{
    EqAudioProcessor eq;
    eq.applyParameterDict (makeValues ({ { 13, 1000.0 } }));
    Tone tone (eq, 1000.0, -20.0);
    tone.play (0.1);

    eq.setParameterValue (14, 12.0f, false);
    // The first 99 ms go by unjudged, so that the next reading covers just one period of the 1000
    // Hz tone, 100 ms after the change. By then 7.5 of the 12 dB are reached.
    tone.play (0.099);
    EXPECT_NEAR (tone.play (0.001), 7.5, 0.3);
    tone.play (0.25);
    EXPECT_NEAR (tone.play (0.001), 12.0, 0.005);
}

TEST (RackEqualiser, soundsAsItIsDrawnAndExported)
{
    const struct
    {
        const char* name;
        std::map<int, double> values;
        double frequencyHz, gainDb;
    } cases[] = {
        { .name = "a shelf has half its gain at its frequency", .values = { { 26, 12.0 } }, .frequencyHz = 7500.0, .gainDb = 6.0 },
        { .name = "as a peak all of it", .values = { { 26, 12.0 }, { 27, 1.0 } }, .frequencyHz = 7500.0, .gainDb = 12.0 },
        { .name = "the low-pass has its Q there",
          .values = { { 31, 1000.0 }, { 34, 1.0 }, { 35, 2.0 } },
          .frequencyHz = 1000.0,
          .gainDb = 6.02 },
        { .name = "solo makes a band-pass",
          .values = { { 8, 12.0 }, { 14, 12.0 }, { 37, 2.0 }, { 38, 1.0 } },
          .frequencyHz = 250.0,
          .gainDb = 0.0 },
    };

    for (const auto& row : cases)
    {
        EqAudioProcessor eq;
        eq.applyParameterDict (makeValues (row.values));
        EXPECT_NEAR (Tone (eq, row.frequencyHz, -20.0).gainAfter (0.1), row.gainDb, 0.02) << row.name;

        // The gain is checked in three ways: played, as the sum of the band responses and as the
        // sum of the exported sections. The bands are in series, so their decibels add.
        auto drawn = 0.0, exported = 0.0;

        for (int band = 0; band < 6; ++band)
        {
            drawn += toDb (eq.getBandResponse (band, row.frequencyHz));
            // Three words come before the bands and each band takes five: band 0 begins at word 3
            // and band 5 at word 28.
            exported += toDb (responseAt (getBlock (eq), static_cast<std::size_t> (3 + 5 * band), row.frequencyHz));
        }

        EXPECT_NEAR (drawn, row.gainDb, 0.02) << row.name;
        EXPECT_NEAR (exported, row.gainDb, 0.02) << row.name;
        EXPECT_NE (eq.analysisFeed.front(), nullptr);
    }
}

//==============================================================================
TEST (RackTubeEq, theProgramEqualiserObeysInBlocksOfAnyLength)
{
    using Eq = TubeHollinProcessor;

    for (const auto blockSize : { 8, 64, 512 })
    {
        Eq eq;
        Tone tone (eq, 50.0, -40.0, blockSize);
        // With its starting values the equaliser has a gain of 0.8 dB at 50 Hz. The same 0.8 dB is
        // expected at the end, when isIn is off, so that is not a bypass with 0 dB.
        EXPECT_NEAR (tone.gainAfter (0.1), 0.8, 0.05);

        eq.setParameterValue (Eq::lowBoost, 10.0f, false);
        eq.setParameterValue (Eq::lowFrequency, 60.0f, false);
        EXPECT_NEAR (tone.gainAfter (1.0), 15.7, 0.1) << blockSize;

        eq.setParameterValue (Eq::isIn, 0.0f, false);
        EXPECT_NEAR (tone.gainAfter (0.5), 0.8, 0.05);
    }
}

TEST (RackTubeEq, theExportedSectionsAreThoseThatSound)
{
    TubeHollinProcessor program;
    program.applyParameterDict (makeValues ({ { 1, 6 }, { 2, 4 }, { 3, 45 }, { 4, 7 }, { 5, 4500 }, { 6, 3 }, { 7, 9000 }, { 8, 5 } }));

    KLN4Processor midrange;
    midrange.applyParameterDict (makeValues ({ { 1, 6 }, { 2, 400 }, { 3, 8 }, { 4, 1200 }, { 5, 5 }, { 6, 3500 } }));

    for (const auto hz : { 100.0, 1000.0, 4000.0 })
    {
        const auto programDb = Tone (program, hz, -40.0).gainAfter (0.5), midrangeDb = Tone (midrange, hz, -40.0).gainAfter (0.5);
        const auto p = getBlock (program), m = getBlock (midrange);
        // The sections at words 7, 10 and 13 are in series and the one at 18 is parallel to them.
        // Their complex responses are added first, because the phases decide the sum, and the
        // section at 21 then filters the result.
        const auto series = responseAt (p, 7, hz, true) * responseAt (p, 10, hz, true) * responseAt (p, 13, hz);

        EXPECT_NEAR (toDb ((series + responseAt (p, 18, hz, true)) * responseAt (p, 21, hz)), programDb, 0.05) << hz;
        EXPECT_NEAR (toDb (responseAt (m, 7, hz) * responseAt (m, 12, hz) * responseAt (m, 17, hz)), midrangeDb, 0.05) << hz;
    }

    // The drive is 0.25 to the fourth power, 0.00390625, so word 4 is -0.00078125 and word 6 is
    // 0.99921875.
    const auto drive = std::pow (0.25, 4.0);
    expectWords (getBlock (midrange), { { 3, 2.0 }, { 4, -0.2 * drive }, { 5, 0.025 * drive }, { 6, 1.0 - 0.2 * drive } });
}

TEST (RackTubeEq, frequenciesLieBetweenTheStepsOfTheTable)
{
    // The function takes the frequency as a fraction of the range from 200 to 7000 Hz. For 400 Hz
    // that fraction is about 0.03 but the position is 0.15, as positions follow the steps of the
    // table and not the hertz.
    const auto positionOf = [] (float hz) { return hzToTablePosition ((hz - 200.0f) / 6800.0f, KLN4Processor::midFrequenciesHz); };

    for (const auto& [hz, position] : std::map<float, float> { { 200.0f, 0.0f }, { 400.0f, 0.15f }, { 6000.0f, 0.95f }, { 7000.0f, 1.0f } })
        EXPECT_NEAR (positionOf (hz), position, 1e-6f) << hz;
}

TEST (RackTubeEq, theMidRangeEqualiserDoesNotRingOnWhenItIsOut)
{
    KLN4Processor eq;
    eq.applyParameterDict (makeValues ({ { KLN4Processor::highBoost, 10.0 } }));
    Tone tone (eq, 1500.0, -20.0);
    // Fills the filters with the boosted tone, so that there is something left to ring when the
    // equaliser is switched out.
    tone.play (0.1);

    eq.setParameterValue (KLN4Processor::isIn, 0.0f, false);
    EXPECT_NEAR (tone.gainAfter (0.5), 0.0, 0.05);
}

//==============================================================================
TEST (RackOpticalCompressor, compressesEachChannelByItself)
{
    VintageCompProcessor compressor;
    compressor.applyParameterDict (makeValues ({ { VintageCompProcessor::peakReduction, 5.0 } }));
    Tone tone (compressor, 1000.0, -10.0, 480);
    // The right channel is 40 dB below the left one, at -50 dB. It must stay uncompressed while
    // the left is reduced by 15.6 dB, which a detector shared by both channels would not allow.
    tone.rightGain = 0.01;

    EXPECT_NEAR (tone.gainAfter (7.5), -15.6, 0.1);
    EXPECT_NEAR (tone.play (0.1, 1), 0.09, 0.02);
    EXPECT_NEAR (compressor.meterBallistics.getLevel (0), -15.6f, 0.3f);
    EXPECT_EQ (compressor.meterBallistics.getLevel (1), 0.0f);

    // The meter now follows the output: -10 dB in and 15.6 dB of reduction make -25.6 dB.
    compressor.setParameterValue (VintageCompProcessor::meterShowsGainReduction, 0.0f, false);
    tone.play (0.1);
    EXPECT_NEAR (compressor.meterBallistics.getLevel (0), -25.6f, 0.5f);
}

TEST (RackOpticalCompressor, exportsItsCurveItsTimesAndItsFilters)
{
    VintageCompProcessor compressor;
    compressor.applyParameterDict (makeValues ({ { 1, 10.0 }, { 2, 10.0 }, { 3, 1.0 }, { 4, 200.0 }, { 6, 1.0 }, { 8, 0.25 } }));
    // Before a preparation words 25, 26 and 36 are still zero; the same block is read again below
    // with a sample rate.
    expectWords (getBlock (compressor), { { 19, 0.9999782 }, { 25, 0.0 }, { 26, 0.0 }, { 36, 0.0 } });

    compressor.prepareEffect (sampleRate, 64, 2);
    const auto block = getBlock (compressor);
    // The factor per sample with which a value falls to a ninth in the given time, as from 90% to
    // 10%.
    const auto fall = [] (double seconds) { return std::exp (-std::log (9.0) / (seconds * sampleRate)); };

    // Words 1 and 2 split a mix of 0.25 into 0.75 and 0.25. The knee is 3 dB wide around -49, so
    // its edges are -47.5 and -50.5.
    expectWords (block, { { 1, 0.75 }, { 2, 0.25 }, { 5, -49.0 }, { 6, -47.5 }, { 7, -50.5 }, { 8, 1.0 } });
    // Word 9 is the factor of the squared distance in a soft knee: the slope 1 / ratio - 1, with a
    // ratio of 10.36, divided by twice the width of 3 dB.
    expectWords (block, { { 9, (1.0 / 10.36 - 1.0) / 6.0 }, { 10, -49.0 * 9.36 }, { 13, -17.5 }, { 14, 10.0 } });
    expectWords (block, { { 15, std::pow (10.0, -4.75) }, { 16, 10.0 / 1.5 }, { 17, 10.36 } });
    expectWords (block, { { 19, fall (2.2887642) }, { 25, fall (0.0572079) }, { 30, -fall (2.2887642) }, { 31, fall (0.1144273) } });
    expectWords (block, { { 36, 40000.0 }, { 38, 1.01 * std::pow (10.0, 1.2) }, { 47, 0.0499977 } });

    EXPECT_NEAR (toDb (responseAt (block, 53, 5800.0)), 6.25, 0.01); // a shelf has half its gain at its frequency
    EXPECT_NEAR (toDb (responseAt (block, 58, 200.0)), -3.01, 0.01);
    EXPECT_NEAR (toDb (responseAt (block, 63, 1000.0)), 3.0, 0.01);
    EXPECT_NEAR (toDb (responseAt (block, 78, 2000.0)), 6.0, 0.01);
}

//==============================================================================
class RackModernCompressor : public testing::Test
{
protected:
    using Comp = ModernCompProcessor;

    float valueOf (int index) const { return compressor.getEffectParameter (index)->getPlainValue(); }

    /** As a DAW's automation does; the messages wait for the rack's timer. */
    void automate (int index, float value)
    {
        // setValue takes a normalised value, so the plain one has to be converted first.
        auto& parameter = *compressor.getEffectParameter (index);
        parameter.setValue (parameter.toNormalised (value));
    }

    Comp compressor;
};

TEST_F (RackModernCompressor, reachesDownTo100DbBelowFullScaleWithoutMuting)
{
    compressor.applyParameterDict (makeValues ({ { Comp::threshold, -100 }, { Comp::ratio, 100 } }));
    // Values from the first dictionary stay in force, as this one doesn't name them. Without
    // automatic gain the tone shows the bare reduction: 6 dB lies 106 dB above the threshold, and
    // a ratio of 100 removes 99% of that.
    compressor.applyParameterDict (makeValues ({ { Comp::attack, 0 }, { Comp::release, 5000 }, { Comp::autoGain, 0 } }));
    EXPECT_NEAR (Tone (compressor, 1000.0, 6.0).gainAfter (0.1), -106.0 * 0.99, 0.1);
    EXPECT_NEAR (compressor.computeOutputLevel (0.0f), -99.0f, 0.001f);

    compressor.applyParameterDict (makeValues ({ { Comp::knee, 1 } }));
    EXPECT_NEAR (Tone (compressor, 1000.0, -130.0).gainAfter (0.1), 0.0, 0.001); // below the knee
}

TEST_F (RackModernCompressor, theSideChainFollowsAutomationWithoutAMessageLoop)
{
    Tone tone (compressor, 100.0, -20.0);
    // Listening to the side chain makes its filter audible. No messages are delivered in this
    // test, so the automated values have to reach the equaliser by way of the audio processing.
    automate (Comp::sideChainListen, 1.0f);
    automate (Comp::highPassIsOn, 1.0f);
    automate (Comp::highPassSlope, 12.0f);
    automate (Comp::highPassFrequency, 1000.0f);

    // At 12 dB per octave a high-pass loses 40 dB per decade.
    EXPECT_NEAR (tone.gainAfter (1.0), -40.0, 0.1); // a decade below
    EXPECT_NE (compressor.sideChainEqualiser.analysisFeed.front(), nullptr);
}

TEST_F (RackModernCompressor, keepsItsEqualiserInStepWithoutAnEcho)
{
    auto& eq = compressor.sideChainEqualiser;
    EXPECT_EQ (eq.getBandFrequency (4), 2000.0f);

    // Parameter 25 is the frequency of band 4. The compressor takes it over as 3000, and the
    // rounded value has to go back to the equaliser so that both agree.
    eq.setParameterValue (25, 3000.4f, false);
    deliverMessages();
    EXPECT_EQ (valueOf (Comp::filterFrequency), 3000.0f);
    EXPECT_EQ (eq.getBandFrequency (4), 3000.0f);

    // The message for the copy of the first value comes when the second one is there.
    automate (Comp::filterFrequency, 500.0f);
    // Passes 500 on to the equaliser. Its message is still waiting when 600 arrives, and must not
    // bring the 500 back.
    compressor.deliverChanges();
    automate (Comp::filterFrequency, 600.0f);
    deliverMessages();
    compressor.deliverChanges();
    EXPECT_EQ (valueOf (Comp::filterFrequency), 600.0f);
    EXPECT_EQ (eq.getBandFrequency (4), 600.0f);
}

TEST_F (RackModernCompressor, eachStyleKeepsItsOwnTimes)
{
    compressor.setParameterValue (Comp::attack, 25.0f, false);
    deliverMessages();

    // The attack of 50 comes together with style 1 and must not overwrite the 25 of style 0, nor
    // the fixed 11.4 of style 1. Style 2 does keep the 40 it is given.
    compressor.applyParameterDict (makeValues ({ { Comp::attack, 50 }, { Comp::style, 1 } }));
    deliverMessages();
    compressor.applyParameterDict (makeValues ({ { Comp::attack, 40 }, { Comp::style, 2 } }));
    deliverMessages();

    EXPECT_FLOAT_EQ (compressor.styleTimes[0].attackMs, 25.0f);
    EXPECT_FLOAT_EQ (compressor.styleTimes[1].attackMs, 11.4f); // this style hides it
    EXPECT_FLOAT_EQ (compressor.styleTimes[2].attackMs, 40.0f);

    compressor.setParameterValue (Comp::release, 1850.0f, false);
    EXPECT_FLOAT_EQ (valueOf (Comp::releaseHold), 75.0f); // halfway from 50 to 100
}

TEST_F (RackModernCompressor, exportsItsCurveItsTimesAndItsFilters)
{
    compressor.applyParameterDict (makeValues ({ { 1, -20 }, { 2, 4 }, { 5, 1 }, { 8, 75 }, { 14, 12 }, { 19, 0.201 }, { 22, 10 } }));
    compressor.prepareEffect (sampleRate, 64, 2);
    const auto block = getBlock (compressor, true);
    // The same fall to a ninth as for the optical compressor, but with the time in milliseconds.
    const auto fall = [] (double ms) { return std::exp (-std::log (9.0) * 1000.0 / (ms * sampleRate)); };

    // The knee is 7.035 dB wide, so it begins 3.5175 dB below the threshold of -20, which gives
    // the 23.5175 of word 6. Word 7 is the slope 1 / 4 - 1 divided by twice the width.
    expectWords (block, { { 1, 0.25 }, { 2, 0.75 }, { 3, -20.0 }, { 4, 7.035 }, { 5, 4.0 }, { 6, 23.5175 }, { 7, -0.75 / 14.07 } });
    expectWords (block, { { 8, -200.0 }, { 9, 480.0 }, { 10, -fall (10.0) }, { 11, -fall (100.0) }, { 13, 6.625 } });
    expectWords (block, { { 19, 1.0 }, { 20, 0.0 } });
    EXPECT_NEAR (toDb (responseAt (block, 24, 2000.0)), 6.0, 0.01);
    EXPECT_NEAR (toDb (responseAt (block, 34, 2000.0)), 6.0, 0.01);

    // Word 8 was -200 before the limit was switched on. No new preparation is needed for it to
    // change.
    compressor.applyParameterDict (makeValues ({ { Comp::maximumReleaseSlope, 0.48 }, { Comp::limitsReleaseSlope, 1 } }));
    expectWords (getBlock (compressor), { { 8, -0.441 } });
}

}
