#include "kit/displays/equaliser/FilterPlot.h"

#include "kit/widgets/FrequencyText.h"
#include "kit/widgets/KitFont.h"
#include "kit/widgets/Palette.h"

#include <cmath>

namespace Vantor
{

namespace
{

constexpr int numLevelLines = 13;
constexpr float labelFrequencies[] = { 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000 };
constexpr float gridFrequencies[] = {
    20, 30, 40, 50, 60, 70, 80, 90, 100, 200, 300, 400, 500, 600, 700, 800, 900,
    1000, 2000, 3000, 4000, 5000, 6000, 7000, 8000, 9000, 10000, 20000 //
};

/** A vertical gradient with a step at the 0 dB line. */
juce::ColourGradient steppedGradient (float height, juce::uint32 top, juce::uint32 above, juce::uint32 below, juce::uint32 bottom)
{
    auto gradient = juce::ColourGradient::vertical (juce::Colour (top), 0.0f, juce::Colour (bottom), height);
    gradient.addColour (0.5, juce::Colour (above));
    gradient.addColour (0.501, juce::Colour (below));
    return gradient;
}

}

FilterPlot::FilterPlot (float minFrequency, float maxFrequency, float range, const Look& lookToUse)
    : look (lookToUse)
{
    setRange (minFrequency, maxFrequency, range);
    setOpaque (true);
    setBufferedToImage (true);
}

void FilterPlot::setRange (float minFrequency, float maxFrequency, float range)
{
    limits = { minFrequency, maxFrequency, range };
    repaint();
}

void FilterPlot::paint (juce::Graphics& g)
{
    auto layout = limits;
    layout.width = static_cast<float> (getWidth());
    layout.height = static_cast<float> (getHeight());

    const auto background = steppedGradient (layout.height, 0xff0f1013, 0xff454f5e, 0xff2e353e, 0xff2b3139);
    const auto grid = steppedGradient (layout.height, 0xff191a1d, Palette::graphGridBright.dark, 0xff393e48, Palette::graphGridDim.dark);

    g.setGradientFill (background);
    g.fillAll();
    g.setGradientFill (grid);

    for (const auto frequency : gridFrequencies)
        g.fillRect (juce::Rectangle<int> (juce::roundToInt (layout.xOf (frequency)), 0, 1, getHeight()).toFloat());

    const auto left = juce::roundToInt (layout.xOf (gridFrequencies[look.fadesLevelLines ? 1 : 0]));

    for (int i = 0; i < numLevelLines; ++i)
    {
        const auto y = getHeight() * i / (numLevelLines - 1);
        g.setGradientFill (grid);
        g.fillRect (juce::Rectangle<int> (left, y, getWidth() - left, 1).toFloat());

        if (left > 0)
        {
            const auto position = y / static_cast<double> (getHeight());
            g.setGradientFill (juce::ColourGradient::horizontal (background.getColourAtPosition (position), 0.0f,
                                                                 grid.getColourAtPosition (position), static_cast<float> (left)));
            g.fillRect (juce::Rectangle<int> (0, y, left, 1).toFloat());
        }
    }

    drawLabels (g, layout);

    if (look.hasOutline)
    {
        g.setColour (juce::Colour (0xff404040));
        g.drawRect (getLocalBounds());
    }
}

void FilterPlot::drawLabels (juce::Graphics& g, const GraphLayout& layout) const
{
    g.setColour (Palette::graphScale.get().withAlpha (look.labelOpacity));
    g.setFont (labelFont (10.0f));

    for (const auto frequency : labelFrequencies)
    {
        const auto isLast = frequency == labelFrequencies[std::size (labelFrequencies) - 1];
        const auto x = static_cast<int> (std::floor (layout.xOf (frequency) - 7.0f)) - (isLast ? 10 : 0);
        g.drawText (formatFrequencyText (juce::String (juce::roundToInt (frequency))), x, getHeight() - 20, 24, 10, juce::Justification::left);
    }

    constexpr auto middle = numLevelLines / 2, last = numLevelLines - 1;

    for (int i = 0; i < numLevelLines; ++i)
    {
        const auto decibels = static_cast<int> (layout.range - 2.0f * static_cast<float> (i) * layout.range / static_cast<float> (last));
        const auto y = i == 0 ? 0 : i == middle ? getHeight() / 2 + 1
                                : i == last     ? getHeight() - 10
                                                : getHeight() * i / last - 3;
        g.drawText (juce::String (decibels) + (i == middle ? " dB" : ""), 3, y, 22, 10, juce::Justification::left);
    }
}

}
