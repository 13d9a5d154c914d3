#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** Draws images smaller than they are stored, sharp at any display scale.

    The framework's bilinear scaling frays fine lines unless it shrinks by exactly half. The last result is cached.
*/
class ImageScaler
{
public:
    /** Stretches the image over the area, at the context's current opacity. */
    void draw (juce::Graphics&, const juce::Image&, juce::Rectangle<float> area);
    void draw (juce::Graphics& g, const juce::Image& image, juce::Rectangle<int> area) { draw (g, image, area.toFloat()); }

private:
    juce::Image source, shrunk;
};

}
