/*
 * Draws a compressor's static curve, its level history and a threshold line, and lets a drag move
 * the threshold. On each timer tick, advance() pulls the waiting points from the feed into the
 * history and both meters, samples the curve again, and asks for a repaint if either has changed.
 * Painting only reads that state, apart from the cached background, which drawGround() rebuilds
 * when size, pixel scale or colour scheme differ. A reduction reported from outside replaces the
 * history's newest value in the bar at the right.
 */
#include "kit/displays/CompressionVisualizer.h"

#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor
{

namespace
{

constexpr int timerMs = 33;
constexpr int idleMs = 150; // after this long without audio, silence starts to scroll in
// Depth of the graph in dB, from -40 to 0. The curve uses it for both axes, so the two have to
// stay in step.
constexpr float range = 40.0f;
constexpr int stripWidth = 20; // width of the gain reduction bar at the right edge

// The curve's background is a vertical gradient. That of the history, to its right, is a horizontal one.
constexpr SchemeColour curveTop { .dark = 0xff56565a, .light = Palette::panel.dark };
constexpr SchemeColour curveBottom { .dark = 0xff2a2a2c, .light = 0xff434245 };
constexpr SchemeColour historyLeft { .dark = 0xff353438, .light = curveBottom.light };
constexpr SchemeColour historyRight { .dark = Palette::panel.dark, .light = 0xff2b2b2e };
constexpr SchemeColour scaleMark { .dark = 0xff4f4f51 };

struct HistoryLength
{
    const char* text;
    int numPoints;
};

// historyChoice is an index into this table, and clicks step through it in this order: 5s, 10s,
// 2s, then 5s again.
constexpr HistoryLength historyLengths[] = {
    { "5s", 425 },
    { "10s", 750 },
    { "2s", 200 },
};

}

CompressionVisualizer::CompressionVisualizer (LevelFeed& feedToShow, const CompStaticChar& curveToShow, int& historyChoiceToUse)
    : Slider (LinearVertical, NoTextBox),
      feed (feedToShow),
      staticCurve (curveToShow),
      historyChoice (historyChoiceToUse),
      history (historyLengths[0].numPoints)
{
    setTitle (TRANS ("Threshold on the curve"));
    // The threshold goes 10 dB lower than the graph does; paint() leaves its line out from -40 dB
    // down.
    setRange (-50.0, 0.0, 0.1);
    // A drag of 383 pixels covers the whole range of 50 dB, which makes about 0.13 dB per pixel.
    // As the slider doesn't snap to the mouse, a click alone leaves the threshold where it is.
    setMouseDragSensitivity (383);
    setSliderSnapsToMousePosition (false);
    setScrollWheelEnabled (false);
    setOpaque (true);

    for (auto* meter : { &inputMeter, &outputMeter })
    {
        meter->setPeakHold (0.0f);
        meter->setMode (MeterMode::peak);
        meter->setTimeConstant (12.0f);
    }

    historyButton.setColour (juce::TextButton::textColourOffId, Palette::graphText);
    historyButton.setBounds (curveWidth, 0, 24, 18);
    historyButton.onClick = [this] { showNextHistory(); };
    addAndMakeVisible (historyButton);
    applyHistoryChoice();

    updateCurve();
    feed.setListening (true);
    startTimer (timerMs);
}

CompressionVisualizer::~CompressionVisualizer()
{
    // The feed is used here once more, so it has to outlive the display.
    feed.setListening (false);
}

void CompressionVisualizer::showNextHistory()
{
    historyChoice = (historyChoice + 1) % static_cast<int> (std::size (historyLengths));
    applyHistoryChoice();
}

void CompressionVisualizer::applyHistoryChoice()
{
    // The integer belongs to the caller and may hold anything, such as an old setting. An unknown
    // choice becomes 0, and is written back.
    if (! juce::isPositiveAndBelow (historyChoice, std::size (historyLengths)))
        historyChoice = 0;

    const auto& length = historyLengths[historyChoice];
    history.resetHistory (length.numPoints);
    historyButton.setButtonText (length.text);
    repaint();
}

void CompressionVisualizer::showReportedReduction (float reductionDb)
{
    // 10 dB of reduction gives 0.25, a quarter of the height; 40 dB or more fills the bar.
    const auto share = juce::jlimit (0.0f, 1.0f, reductionDb / range);
    historyButton.setVisible (false);

    // On the first call the optional is still empty and so differs from any share, even from 0.
    // Later calls repaint the strip only if the share has changed.
    if (std::exchange (reportedReduction, share) != share)
        repaint (getLocalBounds().removeFromRight (stripWidth));
}

void CompressionVisualizer::setGradientsReversed (bool shouldBeReversed)
{
    areGradientsReversed = shouldBeReversed;
    // An empty image no longer matches the display's area, which makes drawGround() paint it
    // again.
    ground = {};
    repaint();
}

void CompressionVisualizer::advance (int elapsedMs)
{
    // Both calls stand apart from the condition below, since its short circuit would otherwise
    // skip the curve's update whenever the levels had changed.
    const auto levelsChanged = takeLevels (elapsedMs);
    const auto curveChanged = updateCurve();

    if (levelsChanged || curveChanged || paintedScheme != colourScheme)
        repaint();
}

bool CompressionVisualizer::takeLevels (int elapsedMs)
{
    // These are the values from before this tick; the last line compares them with those after it.
    const auto wasFlat = history.isFlat();
    const auto input = inputMeter.getHeldPeak (0), output = outputMeter.getHeldPeak (0);
    auto arrived = false;

    // The increment runs only after a point was pulled, so arrived stays false if the feed was
    // empty.
    for (LevelPoint point; feed.pull (point); arrived = true)
    {
        history.pushLevels (point);
        inputMeter.pushPeak (0, point.inputPeak, point.numSamples);
        outputMeter.pushPeak (0, point.outputPeak, point.numSamples);
    }

    msWithoutAudio = arrived ? 0 : msWithoutAudio + elapsedMs;

    // With ticks of 33 ms, silence starts on the fifth tick without a point, at 165 ms. Shorter
    // gaps between audio blocks thus leave no notch in the history.
    if (msWithoutAudio > idleMs)
    {
        silentSamples += static_cast<int> (std::ceil (elapsedMs * feed.sampleRate() / 1000.0));

        // The remainder is kept for the next tick, so the scrolling speed doesn't drift. For
        // example, 33 ms at 48 kHz are 1584 samples: at 512 per point, that pushes three points
        // and keeps 48.
        for (; silentSamples >= feed.samplesPerPoint(); silentSamples -= feed.samplesPerPoint())
            history.pushLevels ({});
    }

    inputMeter.advance (elapsedMs);
    outputMeter.advance (elapsedMs);

    // A level change below the bottom of the graph is invisible and needs no repaint.
    const auto moved = [] (float before, float now) { return std::max (before, -range) != std::max (now, -range); };

    // A history that has just become flat still counts as a change, so that its last movement is
    // wiped from the screen. Only one that was flat before and after needs no repaint.
    return ! (wasFlat && history.isFlat()) || moved (input, inputMeter.getHeldPeak (0)) || moved (output, outputMeter.getHeldPeak (0));
}

bool CompressionVisualizer::updateCurve()
{
    Curve next;

    // One value per pixel column: index 0 stands for an input of -40 dB, 153 for about -20.07 dB
    // and 307 for 0 dB.
    for (size_t i = 0; i < next.size(); ++i)
        next[i] = staticCurve.computeOutputLevel (static_cast<float> (i) * range / curveWidth - range);

    // The curve is polled on each tick, and comparing the whole array finds any change of its
    // settings that can be seen.
    if (next == curve)
        return false;

    curve = next;
    return true;
}

float CompressionVisualizer::yOf (float decibels) const noexcept
{
    // Levels grow upwards but y grows downwards, hence the subtraction: a normalised level of 1
    // lies at the top edge.
    return static_cast<float> (getHeight()) * (1.0f - normalisedLevel (decibels, range));
}

void CompressionVisualizer::paint (juce::Graphics& g)
{
    // The component is opaque, so the ground has to come first and cover all of it.
    drawGround (g);
    paintHistory (g);
    paintCurve (g);

    if (getValue() > -range)
    {
        const auto y = yOf (static_cast<float> (getValue()));
        constexpr float dashes[] = { 4.0f, 4.0f };
        g.setColour (juce::Colours::white.withAlpha (0.5f));
        g.drawDashedLine ({ 0.0f, y, static_cast<float> (getWidth()), y }, dashes, 2, 2.0f);
    }

    paintScale (g);
}

void CompressionVisualizer::drawGround (juce::Graphics& g)
{
    const auto scale = g.getInternalContext().getPhysicalPixelScaleFactor();
    // The image is measured in physical pixels: a display of 600 by 200 at a scale of 1.5 gets one
    // of 900 by 300.
    const auto area = (getLocalBounds().toFloat() * scale).getSmallestIntegerContainer();

    if (ground.getBounds() != area || paintedScheme != colourScheme)
    {
        // advance() compares this with the current scheme; if it weren't stored here, each tick
        // would repaint.
        paintedScheme = colourScheme;
        ground = juce::Image (juce::Image::RGB, area.getWidth(), area.getHeight(), false);
        juce::Graphics inner (ground);
        inner.addTransform (juce::AffineTransform::scale (scale));
        paintGround (inner);
    }

    // The image is drawn with the opacity of the current colour, so that has to be full.
    g.setOpacity (1.0f);
    g.drawImageTransformed (ground, juce::AffineTransform::scale (1.0f / scale));
}

void CompressionVisualizer::paintGround (juce::Graphics& g) const
{
    const auto width = getWidth(), height = getHeight();
    const auto right = static_cast<float> (width), bottom = static_cast<float> (height);

    const auto vertical = [&] (juce::Colour top, juce::Colour end) {
        if (areGradientsReversed)
            std::swap (top, end);

        g.setGradientFill (juce::ColourGradient::vertical (top, 0.0f, end, bottom));
    };

    const auto horizontal = [&] (juce::Colour left, float from, juce::Colour end) {
        // The light scheme's gradients are never reversed.
        if (areGradientsReversed && colourScheme == 0)
            std::swap (left, end);

        g.setGradientFill (juce::ColourGradient::horizontal (left, from, end, right));
    };

    vertical (curveTop, curveBottom);
    g.fillRect (0, 0, curveWidth, height);
    // The gradient starts at x 0, beneath the curve, so the history's left edge already shows a
    // colour some way along it.
    horizontal (historyLeft, 0.0f, historyRight);
    g.fillRect (curveWidth, 0, width - curveWidth, height);

    const auto shadow = historyLeft.get().withBrightness (0.2f).withAlpha (0.5f);
    g.setGradientFill (juce::ColourGradient::horizontal (shadow, 0.0f, schemeColour (historyRight.dark, historyLeft.light).withAlpha (0.1f), 3.0f));
    g.fillRect (0, 0, 3, height);

    vertical (schemeColour (curveTop.dark, Palette::graphGridDim.light), schemeColour (0xff49494c, Palette::graphGridBright.light));

    // Quarters of the graph, so a line for every 10 dB. Across the curve they fall on x 76, 153
    // and 230.
    for (int i = 1; i < 4; ++i)
    {
        g.fillRect (juce::Rectangle<int> (i * curveWidth / 4, 0, 1, height).toFloat());
        g.fillRect (juce::Rectangle<int> (0, i * height / 4, curveWidth, 1).toFloat());
    }

    horizontal (schemeColour (0xff4a4a4d, scaleMark.light), curveWidth, schemeColour (0xff434346, scaleMark.light));

    for (int i = 1; i < 4; ++i)
        g.fillRect (juce::Rectangle<int> (curveWidth, i * height / 4, width - curveWidth, 1).toFloat());
}

void CompressionVisualizer::drawHistory (juce::Graphics& g, float LevelHistory::Point::*level, bool isFilled) const
{
    const auto last = history.getLength() - 1;
    const auto bottom = static_cast<float> (getHeight());
    // Spreads the points between the curve and the reduction bar, whatever their number. The
    // minimum of 1 avoids a division by zero for a history of one point.
    const auto scale = static_cast<float> (getWidth() - stripWidth - curveWidth) / static_cast<float> (std::max (1, last));

    juce::Path path;
    path.preallocateSpace (3 * history.getLength() + 8);

    for (int i = 0; i <= last; ++i)
    {
        const auto x = curveWidth + static_cast<float> (i) * scale;
        const auto y = bottom * (1.0f - history[i].*level);

        if (i > 0)
            path.lineTo (x, y);
        else
            path.startNewSubPath (x, y);
    }

    if (! isFilled)
    {
        g.strokePath (path, juce::PathStrokeType (1.0f));
        return;
    }

    // A filled level is closed along the bottom edge, while the gain stays an open line.
    path.lineTo (static_cast<float> (getWidth() - stripWidth), bottom);
    path.lineTo (curveWidth, bottom);
    path.closeSubPath();
    g.fillPath (path);
}

void CompressionVisualizer::paintHistory (juce::Graphics& g) const
{
    g.setColour (Palette::signal.get().withAlpha (0.2f));
    drawHistory (g, &LevelHistory::Point::input, true);
    g.setColour (Palette::signal.get().withAlpha (0.8f));
    drawHistory (g, &LevelHistory::Point::output, true);
    g.setColour (Palette::reduction);
    drawHistory (g, &LevelHistory::Point::gain, false);

    g.setColour (juce::Colour (0xff696969));
    g.fillRect (getWidth() - stripWidth, 0, stripWidth, getHeight());

    // The history's gain is a fraction of the height measured from the bottom, so the bar hangs
    // from the top by what is missing: a gain of 0.75 fills a quarter.
    if (const auto reduction = reportedReduction.value_or (1.0f - history.newest().gain); reduction > 0.0f)
    {
        g.setColour (Palette::reduction);
        g.fillRect (juce::Rectangle<float> (static_cast<float> (getWidth() - stripWidth + 1), 1.0f, 18.0f, static_cast<float> (getHeight()) * reduction));
    }
}

void CompressionVisualizer::paintCurve (juce::Graphics& g) const
{
    juce::Path line, output, input;
    const auto first = yOf (curve[0]), bottom = static_cast<float> (getHeight());
    const auto outputLevel = outputMeter.getHeldPeak (0), inputLevel = inputMeter.getHeldPeak (0);

    for (auto* path : { &line, &output, &input })
        path->startNewSubPath (0.0f, first);

    for (size_t i = 0; i < curve.size(); ++i)
    {
        const juce::Point<float> point (static_cast<float> (i), yOf (curve[i]));
        line.lineTo (point);

        // The output area lies between the curve and a horizontal line at the output level, so it
        // takes the points that are still below that level.
        if (curve[i] < outputLevel)
            output.lineTo (point);

        // Turns the column back into its input level, as updateCurve() does. At an input of -20
        // dB, column 153 is the last to be included.
        if (point.x * range / curveWidth - range < inputLevel)
            input.lineTo (point);
    }

    // A curve that ends below the output level never meets its line, so the area has to reach the
    // right edge first.
    if (curve.back() < outputLevel)
        output.lineTo (curveWidth, yOf (outputLevel));

    output.lineTo (0.0f, yOf (outputLevel));
    output.closeSubPath();
    input.lineTo (normalisedLevel (inputLevel, range) * curveWidth, bottom);
    input.closeSubPath();

    g.setColour (Palette::reduction);
    g.strokePath (line, juce::PathStrokeType (2.0f));
    g.setColour (Palette::signal.get().withAlpha (0.8f));
    g.fillPath (output);
    g.setColour (Palette::signal.get().withAlpha (0.2f));
    g.fillPath (input);
}

void CompressionVisualizer::paintScale (juce::Graphics& g) const
{
    const auto width = getWidth(), height = getHeight();
    g.setColour (scaleMark);

    for (int i = 0; i < static_cast<int> (range); ++i)
    {
        // A mark for each dB from 0 to -39, longer at every third one except the top.
        const auto length = i > 0 && i % 3 == 0 ? 9 : 5;
        const auto y = juce::roundToInt (yOf (static_cast<float> (-i)));
        g.fillRect (juce::Rectangle<int> (width - stripWidth - length, y, length, 1).toFloat());
    }

    g.setColour (Palette::graphScale.get().withAlpha (0.72f));
    g.setFont (labelFont (10.0f));
    g.drawText ("-40", 0, height - 13, 20, 12, juce::Justification::centred);

    for (int i = 1; i < 4; ++i)
    {
        g.drawText (juce::String (10 * i - 40), i * curveWidth / 4, height - 13, 20, 12, juce::Justification::centred);
        // The same step counts up along the curve and down beside the history: for i = 1, it
        // writes -30 below and -10 at a quarter of the height.
        g.drawText (juce::String (-10 * i), width - 50, height * i / 4 - 6, 16, 12, juce::Justification::centred);
    }

    g.drawText ("0 dB", 287, height - 13, 20, 12, juce::Justification::centred);
    g.drawText ("0 dB", width - 55, 0, 26, 12, juce::Justification::centredRight);
}

}
