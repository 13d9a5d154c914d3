#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** A readable text of the tree and everything below it. Arrays and binary values are left out. */
juce::String toDebugString (const juce::ValueTree&, const juce::String& indent = {});

/** Finds the first node of a type below the tree, checking a node's children before their children, and never inside
    "dev". An empty path is set to the node's type path, such as "/Apps/VantorGlue"; a non-empty one is used as the prefix
    of a direct child's type.
*/
bool findPathToType (const juce::ValueTree&, const juce::Identifier& type, juce::String& path);

}
