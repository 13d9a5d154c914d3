/*
 * Keeps one ring for each parameter of the processor and draws those that are switched on. The
 * constructor looks up the places once, setControlHighlight changes a single ring and asks for a
 * repaint of its square, and paint draws from the stored state.
 */
#include "effects/channel-strip/editor/ControlHighlights.h"

namespace Vantor
{

namespace
{

// The side of a ring's square in px. Only this square is repainted after a change, so the ring has
// to stay inside it.
constexpr int markerSize = 13;

struct Place
{
    const char* parameterId;
    int x, y;
};

constexpr Place places[] = {
    { .parameterId = "EQBypass", .x = 30, .y = 111 },
    { .parameterId = "CompBypass", .x = 30, .y = 354 },
    { .parameterId = "HpfToSC", .x = 100, .y = 142 },
    { .parameterId = "MidPeakBW", .x = 306, .y = 200 },
    { .parameterId = "procOrder", .x = 573, .y = 337 },
    { .parameterId = "compRatio", .x = 223, .y = 418 },
    { .parameterId = "OutputLevel", .x = 683, .y = 315 },
    { .parameterId = "highpassFilterFreq", .x = 100, .y = 245 },
    { .parameterId = "LowShelfGain", .x = 223, .y = 150 },
    { .parameterId = "MidPeakGain", .x = 366, .y = 150 },
    { .parameterId = "HighShelfGain", .x = 510, .y = 150 },
    { .parameterId = "LowShelfFreq", .x = 223, .y = 245 },
    { .parameterId = "MidPeakFreq", .x = 366, .y = 245 },
    { .parameterId = "HighShelfFreq", .x = 510, .y = 245 },
    { .parameterId = "threshold", .x = 100, .y = 418 },
    { .parameterId = "mix", .x = 366, .y = 418 },
    { .parameterId = "drive", .x = 683, .y = 153 },
};

// Finds the top left corner of a ring by the parameter's ID. An ID that isn't in the table gives
// (0, 0), the corner of the faceplate. The cast throws if a parameter isn't a
// RangedAudioParameter.
juce::Point<int> findPosition (const juce::AudioProcessorParameter& parameter)
{
    for (const auto& place : places)
        if (dynamic_cast<const juce::RangedAudioParameter&> (parameter).paramID == place.parameterId)
            return { place.x, place.y };

    return {};
}

}

ControlHighlights::ControlHighlights (const juce::AudioProcessor& processor)
{
    // A parameter without a place gets an entry too, otherwise the indices of those after it would
    // shift.
    for (const auto* parameter : processor.getParameters())
        highlights.push_back ({ .position = findPosition (*parameter) });

    // The overlay covers the controls and would otherwise take their clicks.
    setInterceptsMouseClicks (false, false);
}

void ControlHighlights::setControlHighlight (const juce::AudioProcessorEditor::ParameterControlHighlightInfo& info)
{
    if (! juce::isPositiveAndBelow (info.parameterIndex, highlights.size()))
        return;

    auto& highlight = highlights[static_cast<std::size_t> (info.parameterIndex)];
    highlight.isHighlighted = info.isHighlighted;

    // A ring that has never had one of these colours keeps the default colour, which is
    // transparent, so it stays invisible even when highlighted.
    for (const auto colour : { juce::Colours::red, juce::Colours::green, juce::Colours::blue, juce::Colours::yellow })
        if (info.suggestedColour == colour)
            highlight.colour = colour;

    repaint (highlight.position.x, highlight.position.y, markerSize, markerSize);
}

void ControlHighlights::paint (juce::Graphics& g)
{
    for (const auto& highlight : highlights)
    {
        if (! highlight.isHighlighted)
            continue;

        const auto marker = juce::Rectangle<int> (markerSize, markerSize) + highlight.position;
        g.setColour (highlight.colour);
        // The line is 2 px wide and centred on the ellipse. In the square of 13 px the ellipse
        // measures 9 px and the ring 11 px, which leaves 1 px free on each side.
        g.drawEllipse (marker.toFloat().reduced (2.0f), 2.0f);
    }
}

}
