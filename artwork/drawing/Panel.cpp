/*
 * Builds up a device's front on one canvas by painting over what is already there. Plates and
 * sills set the shared ink, and the writing, rules, marks and scales that follow use it, so the
 * order of calls decides both colour and overlap. Scales get their geometry from the area in which
 * a knob's frames are shown, which keeps marks, shadow and knob concentric.
 */
#include "artwork/drawing/Panel.h"

#include "artwork/drawing/parts/Controls.h"
#include "artwork/drawing/parts/Knobs.h"
#include "artwork/drawing/shading/Shadow.h"

namespace Vantor::Drawing
{

void Panel::addPlate (juce::Rectangle<int> area, const Paint& paint)
{
    paintPlate (image, area, paint.colour, paint.skin);
    drawPlateEdge (g, area, paint.edgeLight);
    ink = paint.ink;
}

void Panel::addSill (juce::Rectangle<int> area)
{
    paintSill (*this, area);
    ink = ivoryInk;
}

void Panel::write (const juce::String& text, const Type& type, float x, float baseline, juce::Justification justification)
{
    auto letters = outline (text, type);
    // The target rectangle has no width, so justification alone decides which part of the text
    // meets x: its left edge, its middle (x - width / 2) or its right edge (x - width). Just the
    // horizontal place is taken from the result; the height comes from baseline.
    const auto place = justification.appliedToRectangle (letters.getBounds(), juce::Rectangle<float> (x, 0.0f, 0.0f, 0.0f));
    letters.applyTransform (juce::AffineTransform::translation (place.getX() - letters.getBounds().getX(), baseline));
    engrave (g, letters, ink);
}

void Panel::addRule (juce::Rectangle<int> line)
{
    g.setColour (ink.colour.withAlpha (0.42f));
    g.fillRect (line);
}

void Panel::addHeading (const juce::String& text, int left, int right, int baseline)
{
    constexpr auto air = 12;
    // Each rule gets half of what the text leaves, less 12 px of air. With a span of 200 and a
    // text of 76 that is (200 - 76) / 2 - 12 = 50.
    const auto length = (right - left - juce::roundToInt (outline (text, headingType).getBounds().getWidth())) / 2 - air;
    // Puts the hairline at half the height of the capitals: 8.5 / 2 rounds to 4, so it fills the
    // row from 5 to 4 px above the baseline.
    const auto y = baseline - juce::roundToInt (headingType.capital / 2.0f) - 1;

    write (text, headingType, static_cast<float> (left + right) / 2.0f, static_cast<float> (baseline));
    addRule ({ left, y, length, 1 });
    addRule ({ right - length, y, length, 1 });
}

void Panel::addInfoMark (juce::Point<float> centre)
{
    juce::Path circle, mark;
    circle.addEllipse (-7.0f, -7.0f, 14.0f, 14.0f);
    juce::PathStrokeType (1.0f).createStrokedPath (mark, circle, {}, 4.0f);
    mark.addRoundedRectangle (-0.6f, -1.5f, 1.2f, 5.5f, 0.6f);
    mark.addEllipse (-0.9f, -4.4f, 1.8f, 1.8f);
    mark.applyTransform (juce::AffineTransform::translation (centre));
    // The light edge has opacity 0, so the mark keeps its dark edge but gets no bright one.
    engrave (g, mark, { ink.colour.withAlpha (0.8f), 0.0f, ink.shade });
}

void Panel::addScrew (juce::Point<float> centre, float angle)
{
    placePart (g, Screw (angle), Placement::centred (30, 0.42f), centre, { .height = Screw::heightAbovePlate });
}

void Panel::addCoolingSlots (juce::Rectangle<int> area)
{
    constexpr auto width = 4, pitch = 12;

    // A slot is drawn just where its full width fits. An area 340 px wide holds 29 slots, the last
    // beginning at 336 and ending flush with the right edge.
    for (auto x = area.getX(); x + width <= area.getRight(); x += pitch)
        drawSlot (g, area.withX (x).withWidth (width), 0.12f);
}

void Panel::addKnobShadow (juce::Rectangle<int> area, float heightAbovePlate)
{
    const auto radius = knobRadiusShare * static_cast<float> (area.getWidth());
    Canvas disc (area.getWidth(), area.getHeight(), false);
    // The disc is a silhouette for drawShadows and is not itself painted on the panel. Its radius
    // follows from the width alone, so the area should be square.
    disc.g.fillEllipse (area.withZeroOrigin().toFloat().withSizeKeepingCentre (2.0f * radius, 2.0f * radius));
    drawShadows (g, disc.image, area.getPosition().toFloat(), radius, { .height = heightAbovePlate });
}

void Panel::addLevelScale (juce::Rectangle<int> area, const Dial& dial, int stepsBetweenFigures, const Type& type)
{
    // The shadow comes first so that the engraved marks lie on top of it and are not dimmed.
    addKnobShadow (area, BakeliteKnob::heightAbovePlate);

    auto scale = makeScale (area, dial, { "0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10" }, stepsBetweenFigures);
    scale.type = type;
    scale.engrave (g, ink);
}

void Panel::addSelectorScale (juce::Rectangle<int> area, const Dial& dial, const juce::StringArray& figures,
                              const Type& type, float start)
{
    // With one step between figures there are no short marks. Unlike the level scale this adds no
    // shadow, so the caller adds one with the height of its own knob.
    auto scale = makeScale (area, dial, figures, 1);
    scale.type = type;
    scale.start = start;
    scale.longMark = 3.3f;
    scale.gap = 2.3f;
    scale.engrave (g, ink);
}

Scale makeScale (juce::Rectangle<int> area, const Dial& dial, const juce::StringArray& figures, int stepsBetweenFigures)
{
    const auto radius = knobRadiusShare * static_cast<float> (area.getWidth());
    return Scale::even (area.toFloat().getCentre(), radius, dial.getAngle (0.0f), dial.getAngle (1.0f), figures,
                        stepsBetweenFigures);
}

}
