#pragma once

#include "kit/dsp/filters/Biquad.h"

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

/** A filter's own response as a small line of 22 × 11 px, in a picture of 32 × 18 px; filled below when selected. */
juce::Image drawFilterIcon (BiquadType, juce::Colour, bool isSelected);

}
