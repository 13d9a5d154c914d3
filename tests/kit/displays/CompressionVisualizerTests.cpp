/*
 * Checks the compressor's display by reading single pixels and by counting repaint requests. The
 * fixture feeds steady levels through a LevelFeed with play(), and advance() makes the display
 * take up new audio and a changed curve. The graph spans 40 dB over its height of 307 pixels, from
 * which the tested positions follow.
 */
#include "kit/displays/CompressionVisualizer.h"
#include "tests/support/Mouse.h"

#include <gtest/gtest.h>

#include <limits>

namespace Vantor::Test
{

namespace
{

/** Counts how often a component asks to be painted. */
struct PaintCounter final : juce::CachedComponentImage
{
    explicit PaintCounter (int& counterToUse) : counter (counterToUse) {}
    void paint (juce::Graphics&) override {}
    bool invalidateAll() override { return invalidate ({}); }
    bool invalidate (const juce::Rectangle<int>&) override
    {
        ++counter;
        // True lets JUCE carry on with the repaint as usual.
        return true;
    }
    void releaseResources() override {}

    int& counter;
};

class CompressionVisualizerTest : public testing::Test
{
protected:
    CompressionVisualizerTest()
    {
        feed.prepare (48000.0);
        display.setBounds (0, 0, 770, 307);
        // JUCE ignores repaint requests of a hidden component, so the counter would stay at 0.
        display.setVisible (true);
    }

    void play (float input, float gainDb, int numPoints)
    {
        const auto numSamples = numPoints * feed.samplesPerPoint();
        juce::AudioBuffer<float> before (1, numSamples), after (1, numSamples), gain (1, numSamples);
        juce::FloatVectorOperations::fill (before.getWritePointer (0), input, numSamples);
        juce::FloatVectorOperations::fill (after.getWritePointer (0), input * juce::Decibels::decibelsToGain (gainDb), numSamples);
        // The gain is passed on in dB, whereas the two signals are linear: a gain of -10 dB turns
        // an input of 1 into about 0.316.
        juce::FloatVectorOperations::fill (gain.getWritePointer (0), gainDb, numSamples);
        feed.pushBuffers (before, after, gain.getReadPointer (0));
        display.advance (33);
    }

    // Relies on the button being the first child. The cast to a reference throws if something else
    // is.
    juce::TextButton& historyButton() { return dynamic_cast<juce::TextButton&> (*display.getChildComponent (0)); }

    int numPaints = 0;
    int historyChoice = 2;
    LevelFeed feed;
    BasicCompStaticChar curve { 0.0f, 1.0f, 0.0f };
    CompressionVisualizer display { feed, curve, historyChoice };
};

const juce::Colour orange (0xffef702f);

}

TEST_F (CompressionVisualizerTest, drawsTheCurveOfTheCompressor)
{
    EXPECT_EQ (colourAt (display, 153, 153), orange); // ratio 1: the diagonal

    curve = BasicCompStaticChar (-20.0f, 100.0f, 0.0f);
    display.advance (33);
    // At x = 250 the old diagonal ran through y = 307 - 250 = 57. With a threshold of -20 dB and a
    // ratio of 100 the curve is almost flat there, near half the height.
    EXPECT_NE (colourAt (display, 250, 57), orange);
    EXPECT_EQ (colourAt (display, 250, 152), orange);
}

TEST_F (CompressionVisualizerTest, showsHowFarTheGainIsReduced)
{
    play (1.0f, -10.0f, 200);
    // 10 of 40 dB make about 77 of 307 pixels, so row 70 lies inside the bar and row 84 below it.
    EXPECT_EQ (colourAt (display, 760, 70), orange); // a quarter of 40 dB
    EXPECT_NE (colourAt (display, 760, 84), orange);
    EXPECT_GT (colourAt (display, 500, 76).getRed(), 0x80); // and the same in the history

    play (1.0f, -50.0f, 200);
    EXPECT_EQ (colourAt (display, 760, 305), orange); // more than the scale has

    // The bar filled the height a moment ago. Samples that are not numbers must neither keep it
    // there nor draw a new one.
    play (std::numeric_limits<float>::quiet_NaN(), 0.0f, 200);
    EXPECT_NE (colourAt (display, 760, 10), orange);
}

TEST_F (CompressionVisualizerTest, isOnlyPaintedWhenSomethingChanged)
{
    display.setCachedComponentImage (new PaintCounter (numPaints));
    // Installing the image asks for a repaint itself, which must not be counted.
    numPaints = 0;

    display.advance (33);
    EXPECT_EQ (numPaints, 0);

    play (1.0f, 0.0f, 1);
    EXPECT_EQ (numPaints, 1);

    // Silence scrolls in until the levels have fallen out of the graph and the beat out of the history.
    for (int i = 0; i < 200; ++i)
        display.advance (33);

    // The 200 steps of 33 ms add up to 6.6 s, well past the 2 s of history.
    numPaints = 0;
    display.advance (33);
    EXPECT_EQ (numPaints, 0);
}

TEST_F (CompressionVisualizerTest, changesHowMuchItShows)
{
    EXPECT_EQ (historyButton().getButtonText(), "2s");

    for (const auto* text : { "5s", "10s", "2s" })
    {
        historyButton().onClick();
        EXPECT_EQ (historyButton().getButtonText(), text);
    }

    EXPECT_EQ (historyChoice, 2);
}

TEST_F (CompressionVisualizerTest, drawsTheThresholdWithinTheGraph)
{
    const auto ground = colourAt (display, 401, 153);
    display.setValue (-20.0);
    EXPECT_NE (colourAt (display, 401, 153), ground);
    // -20 dB lies at half the height, by row 153. -45 dB is below the graph's 40 dB, so no line
    // may remain.
    display.setValue (-45.0);
    EXPECT_EQ (colourAt (display, 401, 153), ground);
}

}
