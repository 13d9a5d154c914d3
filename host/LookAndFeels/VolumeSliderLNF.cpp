#include "host/LookAndFeels/VolumeSliderLNF.h"

#include "host/LookAndFeels/HostPalette.h"

namespace Vantor::Mirel
{

juce::Slider::SliderLayout VolumeSliderLNF::getSliderLayout (juce::Slider& slider)
{
    const auto share = [&slider] (double ofHeight) { return static_cast<int> (ofHeight * slider.getHeight()); };
    return { .sliderBounds = { 0, share (0.0874), slider.getWidth(), share (0.7432) } };
}

void VolumeSliderLNF::drawLinearSlider (juce::Graphics& g, int x, int y, int width, int height, float sliderPos, float, float,
                                        juce::Slider::SliderStyle, juce::Slider& slider)
{
    const auto middle = x + width / 2;
    const auto track = juce::Rectangle<int> (middle, y, 0, height).expanded (1).toFloat();

    g.setColour (HostPalette::groove);
    g.fillRoundedRectangle (track, 1.0f);
    g.setColour (slider.findColour (juce::Slider::trackColourId));
    g.fillRoundedRectangle (track.withTop (sliderPos - 1.0f), 1.0f);

    // The cap moves in whole px, like the marks of the scale. The white groove is at (10, 15) in its image.
    cap.draw (g, { middle - 10, static_cast<int> (sliderPos) - 15, cap.getWidth(), cap.getHeight() });
}

}
