#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>

namespace Vantor::Mirel
{

/** The small icons of VantorMirel's window. They are vector shapes, so they are sharp at every scale and take any colour. */
enum class Icon
{
    leftTriangle, // 9 × 12 px
    rightTriangle,
    tick, // 6 × 6
    plus, // 13 × 13
    power, // 14 × 14
    bin, // 14 × 18
    link, // 20 × 10
    brokenLink // 20 × 18
};

/** Returns the shape of an icon, which is to be filled. Its top left corner is the origin. */
juce::Path getIconPath (Icon);

/** Draws an icon in the context's current colour, stretched over the area. */
void drawIcon (juce::Graphics&, Icon, juce::Rectangle<float> area);

/** Returns an icon for a drawable button. */
std::unique_ptr<juce::Drawable> createIcon (Icon, juce::Colour);

/** Draws a white exclamation mark in an orange ring. The area must be a square. */
void drawWarningSign (juce::Graphics&, juce::Rectangle<float> area);

/** Draws the face of a key: flat, with a lighter upper and a darker lower edge. */
void drawKey (juce::Graphics&, juce::Rectangle<float> area, juce::Colour);

}
