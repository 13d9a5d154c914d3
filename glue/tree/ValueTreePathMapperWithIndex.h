#pragma once

#include "glue/tree/ValueTreeKeyMapper.h"

#include <optional>

namespace Vantor
{

/** Gives each property's path key a short index too, which is sent instead of the path once the peer knows it.

    An index is the hash of its key. The peer confirms all indices of a registered tree at once, by sending a key table
    for that group, which is named by the tree's key.
*/
class ValueTreePathMapperWithIndex : public ValueTreeKeyMapper
{
public:
    using KeyTable = std::unordered_map<juce::uint32, juce::String>;

    /** The properties of a root that is passed here get keys but no indices. */
    explicit ValueTreePathMapperWithIndex (const juce::ValueTree& root);

    void setRootAndGroup (const juce::ValueTree& newRoot);
    void addSubtree (const juce::ValueTree&);

    void createKeyForProperty (const juce::ValueTree&, const juce::Identifier& property) override;
    void removeKeyForProperty (const juce::ValueTree&, const juce::Identifier& property) override;

    /** The index by which the property may be sent, if the peer has confirmed it. */
    std::optional<juce::uint32> confirmedIndex (const juce::ValueTree&, const juce::Identifier& property) const;
    bool isIndexConfirmed (const juce::ValueTree&, const juce::Identifier& property) const;

    /** Throws std::logic_error for an unknown index. */
    const Descriptor& descriptorForIndex (juce::uint32 index) const { return descriptorForKey (indexToKey.at (index)); }

    /** Applies the peer's key table: confirms the group, and adopts the indices that are not in use here. */
    void applyKeyTable (const juce::String& groupKey, const KeyTable&);

    /** The key table for the peer. It is empty, since each index follows from its key. */
    KeyTable buildKeyTable() const { return {}; }

private:
    bool startGroup (const juce::ValueTree&);

    KeyTable indexToKey;
    std::unordered_map<juce::String, juce::uint32, KeyHash> keyToIndex;
    std::unordered_multimap<juce::uint32, juce::String> pendingIndices; // each unconfirmed index, with its group's key
    juce::String currentGroupKey;
};

}
