#pragma once

#include <juce_graphics/juce_graphics.h>

namespace Vantor::Drawing
{

// The signs of the light and the dark colour scheme, around the origin.
juce::Path sun();
juce::Path moon();

}
