/*
 * Strokes an arc from the knob's start angle to its current angle, so at position 0 the arc has no
 * length.
 */
#include "host/LookAndFeels/ChannelKnobRotaryLNF.h"

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

void ChannelKnobRotaryLNF::drawRotarySlider (juce::Graphics& g, int x, int y, int width, int height, float position,
                                             float startAngle, float endAngle, juce::Slider&)
{
    const auto area = juce::Rectangle<int> (x, y, width, height).toFloat();
    // The radius depends on the height alone. A height of 40 gives 16, and the inset holds the
    // outer half of the 3 px stroke.
    const auto radius = area.getHeight() / 2.0f - 4.0f;

    juce::Path arc;
    arc.addCentredArc (area.getCentreX(), area.getCentreY(), radius, radius, 0.0f, startAngle,
                       juce::jmap (position, startAngle, endAngle), true);

    g.setColour (HostPalette::level);
    g.strokePath (arc, { 3.0f, juce::PathStrokeType::curved, juce::PathStrokeType::butt });
}

}
