#pragma once

#include <juce_core/juce_core.h>

namespace Vantor
{

/** Shortens the text of a round frequency: 1000 becomes 1k, 1500 becomes 1.5k. Others stay as they are. */
juce::String formatFrequencyText (const juce::String&);

}
