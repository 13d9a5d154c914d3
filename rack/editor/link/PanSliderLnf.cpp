/*
 * Draws the groove over the whole width, then the coloured line between the middle and the handle,
 * and the handle's picture on top.
 */
#include "rack/editor/link/PanSliderLnf.h"

#include "rack/editor/RackArtwork.h"
#include "rack/editor/RackPalette.h"

#include <cmath>

namespace Vantor::Rack
{

void PanSliderLnf::drawLinearSlider (juce::Graphics& g, int x, int y, int width, int height, float position, float, float,
                                     juce::Slider::SliderStyle, juce::Slider&)
{
    const auto area = juce::Rectangle<int> (x, y, width, height).toFloat();
    const auto trackWidth = juce::jmin (0.25f * area.getHeight(), 6.0f);
    const auto handleX = std::round (position); // on a whole pixel its line is sharp

    const auto drawTrack = [&] (float from, float to, float thickness, juce::Colour colour) {
        // The rectangle sorts its two corners, so a handle left of the middle works too. It has no
        // height until expanded gives it the thickness.
        const juce::Rectangle<float> line ({ from, area.getCentreY() }, juce::Point (to, area.getCentreY()));
        g.setColour (colour);
        g.fillRoundedRectangle (line.expanded (thickness / 2.0f), thickness / 2.0f);
    };

    drawTrack (area.getX(), area.getRight(), trackWidth, RackPalette::groove);
    drawTrack (area.getCentreX(), handleX, trackWidth - 2.0f, Palette::signal);
    g.drawImage (rackArtwork().getImage ("pan-handle"), { handleX - 3.0f, area.getCentreY() - 9.0f, 6.0f, 18.0f });
}

}
