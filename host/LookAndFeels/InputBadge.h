#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Mirel
{

/** The small sign for what is plugged into an input. */
struct InputBadge
{
    static InputBadge microphone();
    static InputBadge jackPlug();
    static InputBadge xlrSocket();
    static InputBadge opticalSocket();

    /** Stretches the shape over the area. */
    void draw (juce::Graphics&, juce::Rectangle<float> area) const;

    juce::Path shape;
    juce::Colour colour;
};

}
