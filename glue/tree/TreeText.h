#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** A readable text of the tree and everything below it. Arrays and binary values are left out. */
juce::String toDebugString (const juce::ValueTree&, const juce::String& indent = {});

/** Finds the first node of a type below the tree, looking at a node's children before their children, and
    never inside "dev". An empty path becomes the way to the node by type names, such as "/Apps/VantorGlue";
    a longer one is taken as the text in front of a direct child's type.
*/
bool findPathToType (const juce::ValueTree&, const juce::Identifier& type, juce::String& path);

}
