#include "rack/editor/window/Meter.h"

#include "kit/widgets/KitFont.h"
#include "rack/editor/LevelScale.h"
#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Vantor::Rack
{

namespace
{

constexpr auto fallDbPerSecond = 11.8;
constexpr auto highestDb = 99.0f; // so that the bar falls again after an infinite sample

constexpr int barTop = 43, barHeight = 227, barWidth = 11, halfBarWidth = 5;
constexpr auto barBottom = 269.0f, barTravel = 221.0f;
constexpr auto loudDb = -6.0f;

const juce::Rectangle<int> levelsArea { 0, 20, 80, 252 };

void paintBar (juce::Graphics& g, float levelDb, int x, int width)
{
    const auto height = levelScalePosition (levelDb) * barTravel;
    const auto bar = juce::Rectangle<int> (x, barTop, width, barHeight).toFloat().withY (barBottom - height).withHeight (height);

    g.setColour (Palette::signal);
    g.fillRect (bar);

    if (levelDb > loudDb)
    {
        g.setColour (juce::Colour (0xff8ffffa));
        g.fillRect (bar.withTrimmedBottom (levelScalePosition (loudDb) * barTravel));
    }

    if (levelDb >= 0.0f)
    {
        g.setColour (Palette::reduction);
        g.fillRect (juce::Rectangle<int> (x, barTop, width, 4).toFloat());
    }
}

}

Meter::Meter (BindableParameter& inputTrim, BindableParameter& outputTrim)
{
    addFader (inputFader, inputTrim, TRANS ("Input trim"), 9);
    addFader (outputFader, outputTrim, TRANS ("Output trim"), 45);
    applyColourScheme();
    setOpaque (true);
}

void Meter::addFader (Fader& fader, BindableParameter& trim, const juce::String& title, int x)
{
    attachments.createSliderAttachment (fader, trim);
    fader.setNumDecimalPlacesToDisplay (0);
    fader.setTitle (title);
    fader.setBounds (x, 292, 24, 150);
    addAndMakeVisible (fader);
}

void Meter::applyColourScheme()
{
    levelScale = getSchemeImage ("level-scale");
    trimScale = getSchemeImage ("trim-scale");

    for (auto* fader : { &inputFader, &outputFader })
        fader->setCapImage (getSchemeImage ("trim-cap"));
}

void Meter::update (const Levels& levels, double elapsedSeconds)
{
    const auto fallDb = static_cast<float> (elapsedSeconds * fallDbPerSecond);

    const auto follow = [&] (Side& side, const std::array<float, 2>& peaksDb) {
        const auto before = side;

        for (std::size_t channel = 0; channel < (levels.isStereo ? 2u : 1u); ++channel)
        {
            auto& shownDb = side.shownDb[channel];
            shownDb = std::clamp (std::fmax (shownDb - fallDb, peaksDb[channel]), silenceDb, highestDb);
            side.heldDb = std::max (side.heldDb, std::round (shownDb));
        }

        if (side != before)
            repaint (levelsArea);
    };

    follow (input, levels.inputDb);
    follow (output, levels.outputDb);

    if (std::exchange (isStereo, levels.isStereo) != levels.isStereo)
        repaint (levelsArea);
}

void Meter::mouseUp (const juce::MouseEvent&)
{
    input.heldDb = output.heldDb = silenceDb;
    repaint (levelsArea);
}

void Meter::paint (juce::Graphics& g)
{
    g.fillAll (RackPalette::window);
    g.setColour (Palette::scaleText);
    g.setFont (labelFont (12.0f));

    for (const auto y : { 10, 280 })
    {
        g.drawText (TRANS ("IN"), 11, y, 20, 10, juce::Justification::centred);
        g.drawText (TRANS ("OUT"), 46, y, 23, 10, juce::Justification::centred);
    }

    g.drawImage (trimScale, { 27.0f, 320.0f, 28.0f, 113.0f });
    g.drawImage (levelScale, { 28.0f, 45.0f, 23.0f, 227.0f });
    paintSide (g, input, 15, 5);
    paintSide (g, output, 53, 43);
}

void Meter::paintSide (juce::Graphics& g, const Side& side, int x, int heldTextX) const
{
    if (side.heldDb > silenceDb)
    {
        g.setColour (Palette::scaleText);
        g.drawText (juce::String (juce::roundToInt (side.heldDb)), heldTextX, 24, 30, 10, juce::Justification::centred);
    }

    g.setColour (schemeColour (Palette::outline.dark, 0xff92999f));
    g.fillRect (juce::Rectangle<int> (x, barTop, barWidth, barHeight).toFloat());
    g.setColour (RackPalette::groove);
    g.fillRect (juce::Rectangle<int> (x, barTop + 4, barWidth, 1).toFloat()); // the mark of 0 dB

    if (isStereo)
    {
        g.fillRect (juce::Rectangle<int> (x + halfBarWidth, barTop, 1, barHeight).toFloat());
        paintBar (g, side.shownDb[0], x, halfBarWidth);
        paintBar (g, side.shownDb[1], x + halfBarWidth + 1, halfBarWidth);
    }
    else
    {
        paintBar (g, side.shownDb[0], x, barWidth);
    }

    g.setColour (RackPalette::groove);
    g.drawRoundedRectangle (juce::Rectangle<int> (x - 1, barTop - 1, barWidth + 2, barHeight + 1).toFloat(), 3.0f, 2.0f);
}

}
