#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <memory>

namespace Vantor::Mirel
{

/** The window's small signs. They are outlines, so they are sharp at every scale and take any colour. */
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

/** To be filled. Its bounds begin at the origin. */
juce::Path getIconPath (Icon);

/** Stretches the icon over the area, in the present colour. */
void drawIcon (juce::Graphics&, Icon, juce::Rectangle<float> area);

/** For buttons that take drawables. */
std::unique_ptr<juce::Drawable> createIcon (Icon, juce::Colour);

/** A white exclamation mark in an orange ring, opaque. The area is a square. */
void drawWarningSign (juce::Graphics&, juce::Rectangle<float> area);

/** The face of a key: flat, with a lighter upper and a darker lower edge. */
void drawKey (juce::Graphics&, juce::Rectangle<float> area, juce::Colour);

}
