#pragma once

#include "glue/tree/ValueTreeKeyMapper.h"

#include <optional>

namespace Vantor
{

/** Gives the properties' path keys short numbers as well, by which they are sent once the peer knows them.

    A number is the hash of its key. The peer confirms all numbers of a registration at once, by sending a
    table for its group: the key of the tree that was registered.
*/
class ValueTreePathMapperWithIndex : public ValueTreeKeyMapper
{
public:
    using KeyTable = std::unordered_map<juce::uint32, juce::String>;

    /** Properties of a root that is given here get keys but no numbers. */
    explicit ValueTreePathMapperWithIndex (const juce::ValueTree& root);

    void setRootAndGroup (const juce::ValueTree& newRoot);
    void addSubtree (const juce::ValueTree&);

    void createKeyForProperty (const juce::ValueTree&, const juce::Identifier& property) override;
    void removeKeyForProperty (const juce::ValueTree&, const juce::Identifier& property) override;

    /** The number by which the property may be sent, if the peer knows it. */
    std::optional<juce::uint32> confirmedIndex (const juce::ValueTree&, const juce::Identifier& property) const;
    bool isIndexConfirmed (const juce::ValueTree&, const juce::Identifier& property) const;

    /** Throws std::logic_error for a number that is unknown here. */
    const Descriptor& descriptorForIndex (juce::uint32 index) const { return descriptorForKey (indexToKey.at (index)); }

    /** Takes over what the peer knows: confirms the group, and learns the numbers that are free here. */
    void applyKeyTable (const juce::String& groupKey, const KeyTable&);

    /** The table for the peer: empty, since each number follows from its key. */
    KeyTable buildKeyTable() const { return {}; }

private:
    bool startGroup (const juce::ValueTree&);

    KeyTable indexToKey;
    std::unordered_map<juce::String, juce::uint32, KeyHash> keyToIndex;
    std::unordered_multimap<juce::uint32, juce::String> pendingIndices; // of each index that isn't confirmed
    juce::String currentGroupKey;
};

}
