#pragma once

#include "kit/dsp/filters/BiquadType.h"

#include <juce_graphics/juce_graphics.h>

namespace Vantor
{

/** The icons of one type of filter, and its name for screen readers. */
struct FilterIcons
{
    explicit FilterIcons (BiquadType);

    juce::String title;
    juce::Image off, on;
    juce::Image selected; // white, to be drawn in the band's colour
};

}
