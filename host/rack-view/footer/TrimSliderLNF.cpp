#include "host/rack-view/footer/TrimSliderLNF.h"

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

juce::Slider::SliderLayout TrimSliderLNF::getSliderLayout (juce::Slider& slider)
{
    return { .sliderBounds = { 0, capHeight / 2, slider.getWidth(), slider.getHeight() - capHeight } };
}

void TrimSliderLNF::drawLinearSlider (juce::Graphics& g, int x, int y, int width, int height, float position, float, float,
                                      juce::Slider::SliderStyle, juce::Slider&)
{
    const auto track = juce::Rectangle<int> (x, y, width, height).withSizeKeepingCentre (4, height);
    const auto capY = juce::roundToInt (position);

    g.setColour (juce::Colour (0xff1a1a1a));
    g.fillRect (track.toFloat());
    g.setColour (HostPalette::level);
    g.fillRect (track.reduced (1).withTop (capY).toFloat());

    // The white groove, which points at the scale, lies a px above the middle of the cap.
    cap.draw (g, { track.getCentreX() - capWidth / 2 + 1, capY - capHeight / 2 + 1, capWidth, capHeight });
}

}
