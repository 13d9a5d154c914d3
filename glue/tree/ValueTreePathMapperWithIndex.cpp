/*
 * Keeps a two-way table between property keys and their hashes, and holds back each new index
 * until the peer has answered for its group. Adding a subtree first sets the current group key,
 * under which createKeyForProperty then files new indices as pending. applyKeyTable clears a
 * group's pending entries, after which confirmedIndex gives the index out.
 */
#include "glue/tree/ValueTreePathMapperWithIndex.h"

#include <algorithm>
#include <stdexcept>

namespace Vantor
{

// While the base constructor runs, virtual calls reach the base's own createKeyForProperty, so
// this class can't add indices for the initial root.
ValueTreePathMapperWithIndex::ValueTreePathMapperWithIndex (const juce::ValueTree& initialRoot)
    : ValueTreeKeyMapper (initialRoot)
{
}

void ValueTreePathMapperWithIndex::setRootAndGroup (const juce::ValueTree& newRoot)
{
    if (startGroup (newRoot))
        setRoot (newRoot);
}

void ValueTreePathMapperWithIndex::addSubtree (const juce::ValueTree& tree)
{
    // The group has to be set before properties are registered, because createKeyForProperty reads
    // currentGroupKey. Without a group nothing is added.
    if (startGroup (tree))
        addTreeRecursively (tree);
}

bool ValueTreePathMapperWithIndex::startGroup (const juce::ValueTree& tree)
{
    try
    {
        currentGroupKey = createNewKeyForTree (tree);
        return true;
    }
    catch (const std::logic_error&)
    {
        return false;
    }
}

void ValueTreePathMapperWithIndex::createKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property)
{
    ValueTreeKeyMapper::createKeyForProperty (tree, property);

    const auto* key = findKeyForProperty (tree, property);

    // An index adopted from the peer's table ends here too, and so is never marked as pending.
    if (key == nullptr || keyToIndex.count (*key) != 0)
        return;

    // Of two keys with the same hash, the second is always sent as text.
    const auto index = static_cast<juce::uint32> (key->hashCode());

    if (! indexToKey.try_emplace (index, *key).second)
        return;

    keyToIndex.emplace (*key, index);

    // Removing a key leaves its pending entries. If it is registered again under another group,
    // the index waits for both groups.
    const auto [first, last] = pendingIndices.equal_range (index);

    if (std::none_of (first, last, [this] (const auto& pending) { return pending.second == currentGroupKey; }))
        pendingIndices.emplace (index, currentGroupKey);
}

void ValueTreePathMapperWithIndex::removeKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property)
{
    // The index goes first, because finding it takes the key that the base class is about to
    // forget.
    if (const auto* key = findKeyForProperty (tree, property))
    {
        const auto entry = keyToIndex.find (*key);

        if (entry != keyToIndex.end())
        {
            indexToKey.erase (entry->second);
            keyToIndex.erase (entry);
        }
    }

    ValueTreeKeyMapper::removeKeyForProperty (tree, property);
}

std::optional<juce::uint32> ValueTreePathMapperWithIndex::confirmedIndex (const juce::ValueTree& tree,
                                                                          const juce::Identifier& property) const
{
    const auto* key = findKeyForProperty (tree, property);

    if (key == nullptr)
        return {};

    const auto entry = keyToIndex.find (*key);

    if (entry == keyToIndex.end() || pendingIndices.count (entry->second) != 0)
        return {};

    return entry->second;
}

bool ValueTreePathMapperWithIndex::isIndexConfirmed (const juce::ValueTree& tree, const juce::Identifier& property) const
{
    return confirmedIndex (tree, property).has_value();
}

void ValueTreePathMapperWithIndex::applyKeyTable (const juce::String& groupKey, const KeyTable& table)
{
    // An empty table is enough to confirm a group, as this loop needs only the group's key.
    for (auto i = pendingIndices.begin(); i != pendingIndices.end();)
        i = i->second == groupKey ? pendingIndices.erase (i) : std::next (i);

    for (const auto& [index, key] : table)
        if (indexToKey.try_emplace (index, key).second)
            keyToIndex.try_emplace (key, index);
}

}
