#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

/** The number of stored pixels per px of a window. */
constexpr int density = 2;

/** A picture that is drawn in the window's px and stored at the density. */
class Canvas
{
public:
    Canvas (int width, int height, bool isOpaque);

    juce::Image image;
    juce::Graphics g { image };
};

/** Paints a plate, or part of it, in lacquer: lightest in the upper left third, with a fine texture whose strength is
    skin. The area is in px. Call this first, because it overwrites the pixels.
*/
void paintPlate (juce::Image&, juce::Rectangle<int> area, juce::Colour, float skin = 0.075f);

/** The plate's edge: one px that catches the light above and lies in the shade below. */
void drawPlateEdge (juce::Graphics&, juce::Rectangle<int> area, float light = 0.16f);

/** The near-black strip that carries name plate and preset box, with two px of brass along its upper edge. */
void paintSill (Canvas&, juce::Rectangle<int> area);

/** A name in brushed brass, with its shadow on the sill. */
void drawNamePlate (juce::Graphics&, juce::Rectangle<int> area, const juce::String& name);

/** A hole with round ends, whose lower lip catches the light: rack slots and cooling slots. */
void drawSlot (juce::Graphics&, juce::Rectangle<int> area, float lipLight);

}
