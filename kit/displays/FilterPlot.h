#pragma once

#include "kit/displays/GraphLayout.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** The ground of an equaliser's graph: its grid of frequencies and levels. */
class FilterPlot final : public juce::Component
{
public:
    FilterPlot (float minFrequency, float maxFrequency, float range);

    void setRange (float minFrequency, float maxFrequency, float range);

    void paint (juce::Graphics&) override;

private:
    void drawLabels (juce::Graphics&, const GraphLayout&) const;

    GraphLayout limits;
};

}
