#include "glue/tree/NodeHash.h"

#include <functional>

namespace Vantor
{

namespace
{

const void* addressOf (const juce::ValueTree&) noexcept;

/** A ValueTree's identity is a private pointer. An explicit template instantiation may legally name a private member. */
template <auto node>
struct NodeAddress
{
    friend const void* addressOf (const juce::ValueTree& tree) noexcept { return (tree.*node).get(); }
};

template struct NodeAddress<&juce::ValueTree::object>;

}

size_t NodeHash::operator() (const juce::ValueTree& node) const noexcept { return std::hash<const void*>() (addressOf (node)); }

}
