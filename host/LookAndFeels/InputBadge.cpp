/*
 * Builds the icons for inputs as paths of a single colour, which draw() stretches over an area.
 * Each shape has its own grid, of which only the proportions matter once it is drawn. With one
 * colour to work with, inner details are gaps or holes.
 */
#include "host/LookAndFeels/InputBadge.h"

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

namespace
{

const juce::Colour lightGrey (0xffbbbdbf);

}

InputBadge InputBadge::microphone()
{
    juce::Path cradle, shape;
    cradle.startNewSubPath (0.5f, 6.0f);
    // The end angle is below the start angle, so the arc runs from the left through the bottom to
    // the right.
    cradle.addCentredArc (6.0f, 8.0f, 5.5f, 5.5f, 0.0f, 1.5f * juce::MathConstants<float>::pi, juce::MathConstants<float>::halfPi);
    cradle.lineTo (11.5f, 6.0f);
    // The outline replaces the contents of shape, so the solid parts can be added only afterwards.
    juce::PathStrokeType (1.0f).createStrokedPath (shape, cradle, {}, 4.0f);

    shape.addRoundedRectangle (3.0f, 0.0f, 6.0f, 11.0f, 3.0f);
    // The cradle's stroke ends at y = 14, so the stem overlaps it slightly.
    shape.addRectangle (5.0f, 13.9f, 2.0f, 2.1f);
    shape.addRectangle (2.0f, 16.0f, 8.0f, 1.0f);
    return { .shape = shape, .colour = HostPalette::boxText };
}

InputBadge InputBadge::jackPlug()
{
    juce::Path shape;
    shape.startNewSubPath (4.0f, 0.0f);

    for (const auto corner : { juce::Point<float> (5.6f, 1.8f), { 5.0f, 3.0f }, { 3.0f, 3.0f }, { 2.4f, 1.8f } })
        shape.lineTo (corner);

    shape.closeSubPath();
    // Gaps of 1 px, at y = 3 and y = 10, separate the parts.
    shape.addRectangle (2.5f, 4.0f, 3.0f, 6.0f);
    shape.addRoundedRectangle (0.0f, 11.0f, 8.0f, 8.0f, 1.0f);
    shape.addQuadrilateral (2.0f, 19.0f, 6.0f, 19.0f, 5.0f, 22.0f, 3.0f, 22.0f);
    return { .shape = shape, .colour = lightGrey };
}

InputBadge InputBadge::xlrSocket()
{
    juce::Path shape;
    shape.setUsingNonZeroWinding (false);
    shape.addEllipse (0.0f, 0.0f, 16.0f, 16.0f);

    for (const auto pin : { juce::Point<float> (4.5f, 6.5f), { 11.5f, 6.5f }, { 8.0f, 11.5f } })
        shape.addEllipse (juce::Rectangle<float> (3.2f, 3.2f).withCentre (pin));

    return { .shape = shape, .colour = lightGrey };
}

InputBadge InputBadge::opticalSocket()
{
    const juce::Rectangle<float> socket (16.0f, 16.0f);
    juce::Path shape;
    // With even-odd winding the nested squares alternate: 16 px filled, 13 px hole, 7 px filled, 4
    // px hole.
    shape.setUsingNonZeroWinding (false);
    shape.addRoundedRectangle (socket, 3.5f);
    shape.addRoundedRectangle (socket.reduced (1.5f), 2.0f);
    shape.addRoundedRectangle (socket.reduced (4.5f), 1.0f);
    shape.addRectangle (socket.reduced (6.0f));
    return { .shape = shape, .colour = HostPalette::boxText };
}

void InputBadge::draw (juce::Graphics& g, juce::Rectangle<float> area) const
{
    g.setColour (colour);
    g.fillPath (shape, shape.getTransformToScaleToFit (area, false));
}

}
