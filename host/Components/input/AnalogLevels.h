#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <vector>

/** The rules for choosing the level of an analog input. Levels are InputKind codes. */
namespace Vantor::Mirel::AnalogLevels
{

/** Makes the menu of levels, with their codes as item ids. Headings separate preamp levels from line levels. */
juce::PopupMenu makeMenu (const std::vector<int>& levels);

/** Whether the menu draws the item at this position as one that suits the input's plugs. */
bool looksAvailable (const juce::ValueTree& input, int position);

/** Returns a message for the user if a level doesn't suit the input's plugs, or an empty string if it can be chosen. */
juce::String findPlugProblem (const juce::ValueTree& input, int level);

/** Returns the name of the input's property for the trim of a line level, or a null identifier for any other level. */
juce::Identifier getTrimProperty (int level);

}
