#include "glue/tree/ValueTreeKeyMapper.h"

#include <algorithm>
#include <stdexcept>
#include <string_view>

namespace Vantor
{

namespace
{

juce::String keyPart (const juce::Identifier& name)
{
    return "/" + name.toString().replaceCharacter ('/', ':');
}

[[noreturn]] void fail (const juce::String& text)
{
    throw std::logic_error (text.toStdString());
}

}

ValueTreeKeyMapper::ValueTreeKeyMapper (const juce::ValueTree& initialRoot)
{
    setRoot (initialRoot);
}

void ValueTreeKeyMapper::setRoot (const juce::ValueTree& newRoot)
{
    if (! newRoot.isValid() || newRoot == root)
        return;

    root = newRoot;
    keyDescriptors.clear();
    registeredTrees.clear();
    addTreeRecursively (root);
}

void ValueTreeKeyMapper::addTreeRecursively (const juce::ValueTree& tree)
{
    if (! isInScope (tree))
        return;

    try
    {
        if (tree == root)
            addTree (tree, rootKeyText());
        else if (root.isValid() && tree.getParent() == root)
            addTree (tree, keyPart (tree.getType()));
        else
            addTree (tree, createNewKeyForTree (tree));
    }
    catch (const std::logic_error&)
    {
        // The tree stays without a key, and is not kept in step.
    }
}

void ValueTreeKeyMapper::addTree (const juce::ValueTree& tree, const juce::String& key)
{
    if (! isInScope (tree))
        return;

    const auto [entry, isNew] = keyDescriptors.try_emplace (key, Descriptor::forTree (tree));

    if (! isNew)
    {
        if (entry->second.childTree == tree)
            return;

        fail ("Another ValueTree already registerd for the same key: \"" + key
              + "\" , note: all childTree's must have unique keys within scope of their parent"
                " (unlike JUCE's ValueTree which doesn't impose that restriction\n");
    }

    registeredTrees[tree] = { key, {} };

    for (int i = 0; i < tree.getNumProperties(); ++i)
        createKeyForProperty (tree, tree.getPropertyName (i));

    for (const auto& child : tree)
        addTreeRecursively (child);
}

void ValueTreeKeyMapper::createKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property)
{
    if (! isInScope (tree))
        return;

    try
    {
        registerPropertyKey (tree, property, createNewKeyForProperty (tree, property));
    }
    catch (const std::logic_error&)
    {
        // The property stays without a key, like its tree.
    }
}

void ValueTreeKeyMapper::registerPropertyKey (const juce::ValueTree& tree, const juce::Identifier& property, const juce::String& key)
{
    const auto registered = registeredTrees.find (tree);

    if (registered == registeredTrees.end() || ! tree.hasProperty (property))
        return;

    if (keyDescriptors.try_emplace (key, Descriptor::forProperty (tree, property)).second)
        registered->second.propertyKeys.emplace_back (property, key);
}

void ValueTreeKeyMapper::removeKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property)
{
    const auto registered = registeredTrees.find (tree);

    if (registered == registeredTrees.end())
        return;

    auto& keys = registered->second.propertyKeys;
    const auto entry = std::find_if (keys.begin(), keys.end(), [&] (const auto& pair) { return pair.first == property; });

    if (entry != keys.end())
    {
        keyDescriptors.erase (entry->second);
        keys.erase (entry);
    }
}

void ValueTreeKeyMapper::removeTreeRecursively (const juce::ValueTree& tree)
{
    if (const auto registered = registeredTrees.find (tree); registered != registeredTrees.end())
    {
        const auto propertyKeys = registered->second.propertyKeys; // also of properties that have left the tree

        for (const auto& [property, key] : propertyKeys)
            removeKeyForProperty (tree, property);

        keyDescriptors.erase (registered->second.key);
        registeredTrees.erase (registered);
    }

    for (const auto& child : tree)
        removeTreeRecursively (child);
}

juce::String ValueTreeKeyMapper::keyForTree (const juce::ValueTree& tree) const
{
    if (! tree.isValid())
        fail ("VantorValueTreeMapper::keyForTree tree not valid");

    if (const auto registered = registeredTrees.find (tree); registered != registeredTrees.end())
        return registered->second.key;

    fail ("VantorValueTreeSynchronizer::keyForTree no path found!");
}

juce::String ValueTreeKeyMapper::keyForProperty (const juce::ValueTree& tree, const juce::Identifier& property) const
{
    if (const auto* key = findKeyForProperty (tree, property))
        return *key;

    fail ("trying to get property which has not yet been registered: " + property.toString() + " on " + tree.getType().toString() + "\n");
}

const juce::String* ValueTreeKeyMapper::findKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property) const
{
    if (const auto registered = registeredTrees.find (tree); registered != registeredTrees.end())
        for (const auto& [name, key] : registered->second.propertyKeys)
            if (name == property)
                return &key;

    return nullptr;
}

const ValueTreeKeyMapper::Descriptor& ValueTreeKeyMapper::descriptorForKey (const juce::String& key) const
{
    const auto entry = keyDescriptors.find (key);

    if (entry == keyDescriptors.end())
        fail ("descriptorForKey key not found");

    return entry->second;
}

juce::String ValueTreeKeyMapper::keyForTreeOrEmpty (const juce::ValueTree& tree)
{
    if (! tree.isValid())
        return {};

    if (registeredTrees.count (tree) == 0)
        addTreeRecursively (tree);

    return keyForTree (tree);
}

juce::String ValueTreeKeyMapper::createNewKeyForTree (const juce::ValueTree& tree)
{
    if (! tree.isValid())
        fail ("createNewKeyForTree for invalid tree");

    return keyForTreeOrEmpty (tree.getParent()) + keyPart (tree.getType());
}

juce::String ValueTreeKeyMapper::createNewKeyForProperty (const juce::ValueTree& tree, const juce::Identifier& property)
{
    if (! tree.isValid())
        fail ("createNewKeyForProperty for invalid tree");

    if (! property.isValid())
        fail ("createNewKeyForProperty for invalid identifier");

    return (tree == root ? juce::String() : keyForTreeOrEmpty (tree)) + keyPart (property);
}

juce::String ValueTreeKeyMapper::rootKeyText() const
{
    juce::String text;

    for (auto tree = root; tree.isValid(); tree = tree.getParent())
        text = keyPart (tree.getType()) + text;

    return text;
}

size_t ValueTreeKeyMapper::KeyHash::operator() (const juce::String& key) const
{
    return std::hash<std::string_view>() (key.toRawUTF8());
}

bool ValueTreeKeyMapper::isInScope (const juce::ValueTree& tree) const
{
    return tree.isValid() && (! root.isValid() || tree == root || tree.isAChildOf (root));
}

}
