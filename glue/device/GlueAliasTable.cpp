/*
 * Keeps trees by type path and follows aliases to them. A path has to be registered before resolve
 * can lead a tree with that alias anywhere; until then it returns its argument.
 */
#include "glue/device/GlueAliasTable.h"

#include "glue/tree/Identifiers.h"
#include "glue/tree/TypePaths.h"

#include <algorithm>

namespace Vantor
{

namespace
{

template <typename Entries>
auto findEntry (Entries& entries, const juce::String& typePath)
{
    return std::find_if (entries.begin(), entries.end(), [&] (const auto& entry) { return entry.typePath == typePath; });
}

}

juce::String GlueAliasTable::registerSharedTree (const juce::ValueTree& tree)
{
    if (! tree.isValid())
        return {};

    const auto path = typePathOf (tree);
    const auto named = findTreeByTypePath (path, tree.getRoot());
    const auto entry = findEntry (entries, path);

    // Replacing keeps one entry per path, so the first match of findEntry is also the latest.
    if (entry != entries.end())
        entry->tree = named;
    else
        entries.push_back ({ path, named });

    return path;
}

juce::ValueTree GlueAliasTable::resolve (const juce::ValueTree& tree) const
{
    const auto alias = tree[Id::alias].toString();
    const auto entry = alias.isEmpty() ? entries.end() : findEntry (entries, alias);

    // Only one step is followed: an alias in the registered tree is not resolved in turn.
    return entry != entries.end() && entry->tree.isValid() ? entry->tree : tree;
}

GlueAliasTable& getSharedTreeRegistry()
{
    static GlueAliasTable registry;
    return registry;
}

}
