#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** The needle of a meter. Lengths are px. */
struct Needle
{
    juce::Point<float> pivot;
    float length, thickness;
    float angle; // in radians clockwise from upright
    juce::Point<float> shadowOffset;
};

/** Draws the needle and its shadow, which belong between a meter's face and its glass. */
void drawNeedle (juce::Graphics&, const Needle&);

}
