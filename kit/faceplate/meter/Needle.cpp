/*
 * Builds one straight line from the pivot to the tip and strokes it three times from the bottom
 * up, with the opaque needle last so that its shadow never covers it.
 */
#include "kit/faceplate/meter/Needle.h"

namespace Vantor
{

void drawNeedle (juce::Graphics& g, const Needle& needle)
{
    juce::Path line;
    line.startNewSubPath (needle.pivot);
    line.lineTo (needle.pivot.getPointOnCircumference (needle.length, needle.angle));

    const auto stroke = [&] (float opacity, float width, juce::Point<float> offset) {
        g.setColour (juce::Colours::black.withAlpha (opacity));
        g.strokePath (line, { width, juce::PathStrokeType::beveled, juce::PathStrokeType::rounded },
                      juce::AffineTransform::translation (offset));
    };

    // The two shadow strokes overlap: along the middle they darken by 1 - 0.92 * 0.86, about 21%,
    // and at the edges by 8%.
    stroke (0.08f, 2.0f * needle.thickness, needle.shadowOffset);
    stroke (0.14f, needle.thickness, needle.shadowOffset);
    stroke (1.0f, needle.thickness, {});
}

}
