#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <functional>

namespace Vantor
{

/** Lets hash tables find a node of the tree by its identity. The framework only tells whether two trees are the
    same node, so nodes are hashed by their type, of which no level of the tree holds many.
*/
struct NodeHash
{
    size_t operator() (const juce::ValueTree& node) const noexcept
    {
        return std::hash<const void*>() (node.getType().getCharPointer().getAddress());
    }
};

}
