#include "glue/tree/NodeHash.h"

#include <functional>

namespace Vantor
{

namespace
{

const void* addressOf (const juce::ValueTree&) noexcept;

/** The framework tells two nodes apart by a pointer that it keeps private. C++ lets an explicit instantiation name it. */
template <auto node>
struct NodeAddress
{
    friend const void* addressOf (const juce::ValueTree& tree) noexcept { return (tree.*node).get(); }
};

template struct NodeAddress<&juce::ValueTree::object>;

}

size_t NodeHash::operator() (const juce::ValueTree& node) const noexcept { return std::hash<const void*>() (addressOf (node)); }

}
