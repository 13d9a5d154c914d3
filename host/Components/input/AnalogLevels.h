#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <vector>

/** The rules for choosing the level of an analog input. Levels are InputKind codes. */
namespace Vantor::Mirel::AnalogLevels
{

/** Each level is an item with its code as id. A heading stands wherever preamp levels and line levels change over. */
juce::PopupMenu makeMenu (const std::vector<int>& levels);

/** Whether the menu draws the item at this position as one that suits the input's plugs. */
bool looksAvailable (const juce::ValueTree& input, int position);

/** What the user is told when a level doesn't suit the input's plugs. Empty when it can be chosen. */
juce::String findPlugProblem (const juce::ValueTree& input, int level);

/** The input's property that holds the trim of a line level. Null for any other level. */
juce::Identifier getTrimProperty (int level);

}
