#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Stops everything in a component from taking the keyboard focus, so that key presses reach the DAW. */
void clearDescendantFlag (juce::Component&);

}
