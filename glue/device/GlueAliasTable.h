#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <vector>

namespace Vantor
{

/** Subtrees of the device state under their type paths. A tree whose "alias" holds such a path stands for the
    registered one: this is how an instance's own effect channel leads to that of the input it is linked to.
    Message thread only.
*/
class GlueAliasTable
{
public:
    GlueAliasTable() { entries.reserve (4); }

    /** Registers the tree in place of an earlier one of the same path. Returns the path, empty for an invalid tree. */
    juce::String registerSharedTree (const juce::ValueTree&);

    /** The tree that the given one's alias names; the given one when it has no alias, or names none. */
    [[nodiscard]] juce::ValueTree resolve (const juce::ValueTree&) const;

private:
    struct Entry
    {
        juce::String typePath;
        juce::ValueTree tree;
    };

    std::vector<Entry> entries;
};

/** The table that all instances in this process share. */
GlueAliasTable& getSharedTreeRegistry();

}
