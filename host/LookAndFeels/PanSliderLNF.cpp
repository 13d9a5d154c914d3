/*
 * Draws a pan slider in layers: first the scale with its groove, then the line that shows the
 * value, and last the cap, which covers the line's end.
 */
#include "host/LookAndFeels/PanSliderLNF.h"

#include "host/LookAndFeels/ChannelArtwork.h"
#include "host/LookAndFeels/Fonts.h"
#include "host/LookAndFeels/HostPalette.h"
#include "kit/widgets/Artwork.h"

namespace Vantor::Mirel
{

namespace
{

void drawScale (juce::Graphics& g, int width)
{
    constexpr auto ticksPerSide = 8, barTop = 7;
    const auto half = width / 2;

    // The two sides mirror each other, and their innermost ticks together form the wide tick in the centre.
    g.setColour (HostPalette::outline);

    for (int i = 0; i <= ticksPerSide; ++i)
    {
        // Ticks begin 0, 4, 7 and so on up to 25 px from the centre, so both sides together need a
        // width of 52.
        const auto fromCentre = 3 * i + (i > 0 ? 1 : 0);
        // Moving the top keeps the bottom at barTop: every fourth tick is 6 px high, the others 3.
        const auto tick = juce::Rectangle<int> (1, barTop).withTop (i % 4 == 0 ? 1 : 4).toFloat();
        g.fillRect (tick.withX (static_cast<float> (half + fromCentre)));
        g.fillRect (tick.withX (static_cast<float> (half - fromCentre - 1)));
    }

    const juce::Rectangle<int> bar (0, barTop, width, 6);
    g.setColour (HostPalette::groove);
    g.fillRect (bar.toFloat());
    g.setColour (juce::Colour (0xff605f6a));
    g.setFont (getRobotoBoldFont (7.0f));
    g.drawText ("L", bar.reduced (1, 0), juce::Justification::centredLeft, false);
    g.drawText ("R", bar.reduced (1, 0), juce::Justification::centredRight, false);
}

}

void PanSliderLNF::drawLinearSlider (juce::Graphics& g, int, int y, int width, int height, float sliderPos, float, float,
                                     juce::Slider::SliderStyle, juce::Slider& slider)
{
    constexpr auto headWidth = 6; // without its shadow
    drawScale (g, width);

    const juce::Point<float> centre (juce::Point<int> (width / 2, y + height / 2).toFloat());
    g.setColour (slider.findColour (juce::Slider::trackColourId));
    // The rectangle is spanned by two points in either order, so it works on both sides of the
    // centre. It is 2 px high and vanishes when the slider is centred.
    g.fillRect (juce::Rectangle<float> (centre, centre.withX (sliderPos)).expanded (0.0f, 1.0f));

    // At a width of 60 the cap's left edge stays within 0 to 54. Only the 2 px of shadow in the 8
    // px image can pass the right edge.
    const auto left = juce::jlimit (0, width - headWidth, juce::roundToInt (sliderPos) - headWidth / 2);
    scaler.draw (g, channelArtwork().getImage ("pan-head"), juce::Rectangle<int> (left, y + height / 10, 8, 18));
}

}
