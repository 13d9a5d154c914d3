/*
 * Takes blocks from an AnalysisFeed, turns them into spectrum levels and strokes one line for each
 * of two channels. Calls to update drive everything: a new block is analysed, and without one the
 * old levels sink or the plot is hidden. Painting only reads the analyser's present levels.
 */
#include "kit/displays/equaliser/EQFFTPlot.h"

#include <cmath>

namespace Vantor
{

namespace
{

constexpr int numPoints = 350;
constexpr float lowestShown = -80.0f, highestShown = 0.0f; // spectrum levels in dB at the edges of a ±18 dB graph

// Returns dB per second. Speed 3 holds the levels, and speed 0 or an unlisted value falls at 10.
float decayPerSecond (int speed)
{
    switch (speed)
    {
        case 1:
            return 18.0f;
        case 2:
            return 6.0f;
        case 3:
            return 0.0f;
        default:
            return 10.0f;
    }
}

}

EQFFTPlot::EQFFTPlot (AnalysisFeed& feedToShow, float minFrequency, float maxFrequency, float range, float opacityToUse)
    : feed (feedToShow),
      opacity (opacityToUse),
      limits { minFrequency, maxFrequency, range },
      frequencies (makeLogFrequencies (limits, numPoints))
{
    setInterceptsMouseClicks (false, false);
}

void EQFFTPlot::update (double sampleRate, const Settings& settings, float callsPerSecond)
{
    // Converts the rate to dB per call: speed 1 at 30 calls per second gives 18 / 30 = 0.6.
    const auto decay = decayPerSecond (settings.speed) / callsPerSecond;

    if (auto* block = feed.front())
    {
        // Read before the analysis, because a spectrum that has just dropped out of view needs one
        // more repaint to erase its line.
        const auto wasShown = analyser.reaches (lowestShown);
        analyser.analyse (*block, sampleRate, decay);
        // The block is released only after the analyser has read it.
        feed.pop();
        setVisible (true);

        if (wasShown || analyser.reaches (lowestShown))
            repaint();
    }
    else if (settings.type == 1)
    {
        setVisible (false);
    }
    else if (decay > 0.0f && analyser.reaches (lowestShown))
    {
        analyser.lower (decay);
        repaint();
    }
}

void EQFFTPlot::paint (juce::Graphics& g)
{
    auto layout = limits;
    layout.width = static_cast<float> (getWidth());
    layout.height = static_cast<float> (getHeight());

    g.setColour (juce::Colour (0xffff69b4).withAlpha (opacity));
    strokeChannel (g, layout, 0);
    g.setColour (juce::Colour (0xff4169e1).withAlpha (opacity));
    strokeChannel (g, layout, 1);
}

void EQFFTPlot::strokeChannel (juce::Graphics& g, const GraphLayout& layout, int channel) const
{
    juce::Path path;
    auto previousBin = 0;
    auto isFirst = true;

    for (const auto frequency : frequencies)
    {
        const auto bin = analyser.binOf (frequency);

        // Neighbouring low frequencies can share a bin, which then gives a single point. As
        // previousBin starts at 0, bin 0 is left out.
        if (bin == previousBin)
            continue;

        previousBin = bin;
        const auto level = analyser.getSpectrumLevel (channel, bin);
        // Maps -80 to 0 dB onto the graph's -18 to 18: a level of -20 gives -20 * 36 / 80 + 18 =
        // 9.
        const auto shown = (level - highestShown) * 36.0f / (highestShown - lowestShown) + 18.0f;
        // A level that is not finite is drawn at the bottom edge, which keeps the path valid.
        const juce::Point<float> point (layout.xOf (frequency), std::isfinite (shown) ? layout.yOf (shown) : layout.height);

        if (isFirst)
            path.startNewSubPath (point);
        else
            path.lineTo (point);

        isFirst = false;
    }

    g.strokePath (path, juce::PathStrokeType (1.0f));
}

}
