#pragma once

#include "artwork/drawing/Panel.h"

namespace Vantor::Drawing
{

/** Draws the parts that both tube equalisers' plates share, in the size of VantorMirel's rack or as a wide panel. */
class TubeEqPanel final : public Panel
{
public:
    struct Design
    {
        int width, height;
        bool isWide;
        Paint paint;
    };

    /** Paints the plate, with its screws and rack slots. */
    explicit TubeEqPanel (const Design&);

    void addLeverLegend (juce::Rectangle<int> lever);
    void addPowerLegend (juce::Rectangle<int> knob);

    /** Paints the sill, with the names of maker and product beside the place of the preset box. */
    void finish (const juce::String& name, juce::Rectangle<int> presetBox, juce::Rectangle<int> versionArea);

private:
    const bool isWide;
    const juce::Rectangle<int> sill;
};

}
