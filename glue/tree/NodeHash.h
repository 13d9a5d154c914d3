#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor
{

/** Lets hash tables find a node of the tree by its identity. */
struct NodeHash
{
    size_t operator() (const juce::ValueTree& node) const noexcept;
};

}
