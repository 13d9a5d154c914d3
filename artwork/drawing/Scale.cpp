/*
 * Lays out and engraves the marks and figures around a knob. even() spreads the angles and sorts
 * them into labels and short marks; the caller may then change type, start and lengths, since
 * engrave() works out the radii from them when it draws.
 */
#include "artwork/drawing/Scale.h"

#include <algorithm>
#include <cmath>

namespace Vantor::Drawing
{

Scale Scale::even (juce::Point<float> centre, float knobRadius, float fromAngle, float toAngle, const juce::StringArray& texts, int stepsBetweenLabels)
{
    Scale scale { centre, knobRadius, {}, {} };
    // Needs two texts or more and at least one step between them, as the angle below is divided by
    // numSteps. Eleven texts with 5 steps give 50 steps, and step 15 carries texts[3].
    const auto numSteps = (texts.size() - 1) * stepsBetweenLabels;

    for (int i = 0; i <= numSteps; ++i)
    {
        const auto angle = fromAngle + (toAngle - fromAngle) * static_cast<float> (i) / static_cast<float> (numSteps);

        if (i % stepsBetweenLabels == 0)
            scale.labels.push_back ({ angle, texts[i / stepsBetweenLabels] });
        else
            scale.shortMarks.push_back (angle);
    }

    return scale;
}

void Scale::engrave (juce::Graphics& g, const Ink& ink) const
{
    const auto first = start * knobRadius;
    // The minimum keeps marks visible on small knobs: a radius of 30 gives 3.5 px instead of 3, a
    // radius of 50 gives 5.
    const auto longLength = longMark.value_or (std::max (3.5f, 0.10f * knobRadius));
    const auto figuresFrom = first + longLength + gap.value_or (std::max (2.5f, 0.07f * knobRadius));

    const auto engraveMark = [&] (float angle, float length, float thickness) {
        juce::Path mark;
        mark.addLineSegment ({ centre.getPointOnCircumference (first, angle), centre.getPointOnCircumference (first + length, angle) }, thickness);
        Drawing::engrave (g, mark, ink);
    };

    for (const auto angle : shortMarks)
        engraveMark (angle, shortMark.value_or (0.06f * knobRadius), 0.8f);

    for (const auto& label : labels)
    {
        engraveMark (label.angle, longLength, 1.2f);

        // All figures are upright and equally far from the knob; wide ones are shifted outwards.
        const auto place = centre.getPointOnCircumference (figuresFrom + type.capital / 2.0f, label.angle);
        const auto width = outline (label.text, type).getBounds().getWidth();
        // Beside the knob a wide figure would run into its mark. At three o'clock a figure 10 px
        // wide with capitals of 6.5 moves out by 5 - 1.95 = 3.05 px; at the top the sine is 0 and
        // it stays centred.
        const auto shift = juce::jlimit (-1.0f, 1.0f, 1.7f * std::sin (label.angle)) * std::max (0.0f, width / 2.0f - 0.3f * type.capital);
        Drawing::engrave (g, centredOutline (label.text, type, place.x + shift, place.y + type.capital / 2.0f), ink);
    }
}

}
