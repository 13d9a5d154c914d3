#pragma once

#include "glue/tree/Descriptor.h"
#include "glue/tree/NodeHash.h"

#include <unordered_map>
#include <utility>
#include <vector>

namespace Vantor
{

/** Gives every tree and property below one root its path key, which both ends of the link understand, and
    finds them again by it: "/dev/dev0/samplerate".

    Keys are made of type names, a slash within a name written as a colon. Of several children of the same type
    only the first gets a key. Keys come with the registration of a tree: a property that a tree gains later
    has none. Lookups that find nothing throw std::logic_error and change nothing. One thread at a time.
*/
class ValueTreeKeyMapper
{
public:
    using Descriptor = ValueTreeSyncProtocol::Descriptor;

    explicit ValueTreeKeyMapper (const juce::ValueTree& root);
    virtual ~ValueTreeKeyMapper() = default;

    ValueTreeKeyMapper (const ValueTreeKeyMapper&) = delete;
    ValueTreeKeyMapper& operator= (const ValueTreeKeyMapper&) = delete;

    /** Forgets all keys and registers everything below the new root. An invalid root, or the one that it has, changes nothing. */
    void setRoot (const juce::ValueTree& newRoot);
    const juce::ValueTree& getRoot() const noexcept { return root; }

    /** Registers a tree below the root with all that it holds, leaving out what can't have a key. */
    void addTreeRecursively (const juce::ValueTree&);

    /** Throws std::logic_error when something else has the key. */
    void addTree (const juce::ValueTree&, const juce::String& key);

    virtual void createKeyForProperty (const juce::ValueTree&, const juce::Identifier& property);
    virtual void removeKeyForProperty (const juce::ValueTree&, const juce::Identifier& property);

    /** Does nothing for a key that is taken, or a property that the tree doesn't have. */
    void registerPropertyKey (const juce::ValueTree&, const juce::Identifier& property, const juce::String& key);

    /** Forgets a tree with all that it holds. It may have left its parent already. */
    void removeTreeRecursively (const juce::ValueTree&);

    juce::String keyForTree (const juce::ValueTree&) const;
    juce::String keyForProperty (const juce::ValueTree&, const juce::Identifier& property) const;

    /** Null for a property without a key. */
    const juce::String* findKeyForProperty (const juce::ValueTree&, const juce::Identifier& property) const;

    const Descriptor& descriptorForKey (const juce::String& key) const;

    /** Registers the tree if it has no key yet; an invalid tree gives an empty text. */
    juce::String keyForTreeOrEmpty (const juce::ValueTree&);

    /** The tree's key as it would be below the root's own key: "/root/dev" in place of "/dev". */
    juce::String createNewKeyForTree (const juce::ValueTree&);
    juce::String createNewKeyForProperty (const juce::ValueTree&, const juce::Identifier& property);

    /** The types from the top-most ancestor of the root down to the root: "/root". */
    juce::String rootKeyText() const;

protected:
    /** Deliberately not noexcept: the standard library then caches each key's hash instead of hashing long texts again. */
    struct KeyHash
    {
        size_t operator() (const juce::String& key) const;
    };

private:
    struct RegisteredTree
    {
        juce::String key;
        std::vector<std::pair<juce::Identifier, juce::String>> propertyKeys;
    };

    bool isInScope (const juce::ValueTree&) const;

    juce::ValueTree root;
    std::unordered_map<juce::String, Descriptor, KeyHash> keyDescriptors;
    std::unordered_map<juce::ValueTree, RegisteredTree, NodeHash> registeredTrees;
};

}
