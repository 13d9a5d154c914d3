#pragma once

#include "kit/displays/equaliser/GraphLayout.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The background of an equaliser's graph, with its grid of frequencies and levels. */
class FilterPlot final : public juce::Component
{
public:
    struct Look
    {
        bool fadesLevelLines = false; // the level lines fade out towards the left edge, behind their labels
        bool hasOutline = false;
        float labelOpacity = 1.0f;
    };

    FilterPlot (float minFrequency, float maxFrequency, float range, const Look&);

    void setRange (float minFrequency, float maxFrequency, float range);

    void paint (juce::Graphics&) override;

private:
    void drawLabels (juce::Graphics&, const GraphLayout&) const;

    const Look look;
    GraphLayout limits;
};

}
