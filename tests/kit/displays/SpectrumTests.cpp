/*
 * Plays a sine through an AnalysisFeed and checks the levels that SpectrumAnalyser reads from it,
 * then checks when EQFFTPlot shows itself. Both tests use the same helper, which pushes audio of
 * exactly one feed block, so a single push is enough for front() to return it. The analyser test
 * takes the block and pops it by itself, while the plot does both within update().
 */
#include "kit/displays/equaliser/EQFFTPlot.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace Vantor::Test
{

namespace
{

constexpr double sampleRate = 48000.0;
constexpr int bin = 100;

// The sine completes 100 whole periods within the block, so its level can be read at bin 100.
void fillWithSine (AnalysisFeed& feed, int numChannels)
{
    juce::AudioBuffer<float> audio (numChannels, AnalysisFeed::blockLength);

    for (int channel = 0; channel < numChannels; ++channel)
        for (int i = 0; i < audio.getNumSamples(); ++i)
            audio.setSample (channel, i, static_cast<float> (std::sin (juce::MathConstants<double>::twoPi * bin * i / AnalysisFeed::blockLength)));

    feed.pushAnalyserBlock (audio);
}

}

TEST (SpectrumAnalyser, readsASineAndLetsItFall)
{
    AnalysisFeed feed;
    SpectrumAnalyser analyser;
    fillWithSine (feed, 1);
    ASSERT_NE (feed.front(), nullptr);
    analyser.analyse (*feed.front(), sampleRate, 1.0f);
    feed.pop();

    // Half of a sine's energy lies at the negative frequency, and the scale takes another half.
    EXPECT_EQ (analyser.binOf (static_cast<float> (bin * sampleRate / AnalysisFeed::blockLength)), bin);
    // Two halvings leave a quarter of the amplitude: 20 * log10 (0.25) = -12.04 dB.
    EXPECT_NEAR (analyser.getSpectrumLevel (0, bin), -12.04f, 0.05f);
    EXPECT_LT (analyser.getSpectrumLevel (0, bin + 10), -80.0f);
    // The feed got one channel, so channel 1 has no level.
    EXPECT_EQ (analyser.getSpectrumLevel (1, bin), -std::numeric_limits<float>::infinity());
    EXPECT_EQ (analyser.getSpectrumLevel (0, AnalysisFeed::blockLength), -std::numeric_limits<float>::infinity());

    analyser.lower (2.0f);
    EXPECT_NEAR (analyser.getSpectrumLevel (0, bin), -14.04f, 0.05f);
}

TEST (EQFFTPlot, hidesWithoutAudioWhenToldTo)
{
    AnalysisFeed feed;
    EQFFTPlot plot (feed, 20.0f, 20000.0f, 18.0f);
    plot.setSize (300, 200);
    plot.setVisible (true);

    plot.update (sampleRate, { 0, 0 }, 10.0f);
    EXPECT_TRUE (plot.isVisible());
    plot.update (sampleRate, { 1, 0 }, 10.0f);
    EXPECT_FALSE (plot.isVisible());

    fillWithSine (feed, 2);
    plot.update (sampleRate, { 1, 0 }, 10.0f);
    EXPECT_TRUE (plot.isVisible());
    EXPECT_EQ (feed.front(), nullptr); // given back, so that the next block can be filled
}

}
