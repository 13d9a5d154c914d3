#pragma once

#include "artwork/drawing/Lettering.h"

#include <optional>
#include <vector>

namespace Vantor::Drawing
{

/** The ring of marks and figures that is engraved around a knob. Lengths are px, angles clockwise from the top. */
struct Scale
{
    struct Label
    {
        float angle;
        juce::String text;
    };

    /** From one angle to the other in equal steps, with the labels evenly spread and short marks between them. */
    static Scale even (juce::Point<float> centre, float knobRadius, float fromAngle, float toAngle, const juce::StringArray& texts, int stepsBetweenLabels);

    void engrave (juce::Graphics&, const Ink&) const;

    juce::Point<float> centre;
    float knobRadius;
    std::vector<Label> labels; // each has a long mark
    std::vector<float> shortMarks;
    Type type = figureType;
    float start = 1.075f; // inner end of the marks, in knob radii; 1.03 in low windows
    std::optional<float> longMark, shortMark, gap; // unless given, they grow with the knob
};

}
