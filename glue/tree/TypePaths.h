#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** The types from the root's child down to the tree, joined by slashes: "dev/dev0/hwin/hwin3/FX". A slash in a
    type is written as a colon. The path of a root is its own type; an invalid tree has none.
*/
[[nodiscard]] juce::String typePathOf (const juce::ValueTree& tree);

/** The first node below the root that has this path, or an invalid tree. An empty path is the root's. */
[[nodiscard]] juce::ValueTree findTreeByTypePath (const juce::String& path, const juce::ValueTree& root);

/** Like findTreeByTypePath, but creates the node and its ancestors if they are missing. Empty steps are skipped. */
juce::ValueTree getOrCreateTreeByTypePath (const juce::String& path, const juce::ValueTree& root);

}
