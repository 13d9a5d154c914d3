#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Mirel
{

/** The small icon for an input's socket, or for what is plugged into it. */
struct InputBadge
{
    static InputBadge microphone();
    static InputBadge jackPlug();
    static InputBadge xlrSocket();
    static InputBadge opticalSocket();

    /** Draws the icon, stretched over the area. */
    void draw (juce::Graphics&, juce::Rectangle<float> area) const;

    juce::Path shape;
    juce::Colour colour;
};

}
