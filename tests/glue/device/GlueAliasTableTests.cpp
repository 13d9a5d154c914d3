/*
 * Checks how a node of the tree is named by the types on the way to it, and how such a path serves
 * as an alias. Registering a shared tree returns its path; a node that carries this path in its
 * alias property is then resolved to the registered tree. If nothing suitable is found, resolve
 * hands back the node it was given.
 */
#include "glue/device/GlueAliasTable.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/TypePaths.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

juce::ValueTree makeRoot()
{
    return { "anything", {}, { { "dev", {}, { { "dev0", {}, { { "hwin", {}, { { "hwin3", {}, { { "FX", {} } } } } } } } } } } };
}

const juce::String fxPath = "dev/dev0/hwin/hwin3/FX";

}

TEST (TypePaths, leadFromTheRootToANodeAndBack)
{
    // The root has to stay in scope, because a ValueTree does not keep its parent alive and the
    // path back is read through the parents.
    const auto root = makeRoot();
    const auto fx = findTreeByTypePath (fxPath, root);

    ASSERT_TRUE (fx.hasType (Id::FX));
    EXPECT_EQ (typePathOf (fx), fxPath);
    EXPECT_EQ (typePathOf (root.getChild (0)), "dev");
    EXPECT_EQ (typePathOf (root), "anything");
    EXPECT_EQ (findTreeByTypePath ({}, root), root);

    for (const auto* wrong : { "dev/dev1/hwin", "dev//dev0", "dev/dev0/", "/dev" })
        EXPECT_FALSE (findTreeByTypePath (wrong, root).isValid()) << wrong;
}

// Without the replacement the type a/b would read as two steps, and the search would look for a
// node b inside a.
TEST (TypePaths, writeASlashInATypeAsAColon)
{
    const juce::ValueTree root { "root", {}, { { "a/b", {}, { { "c", {} } } } } };
    const auto c = root.getChild (0).getChild (0);

    EXPECT_EQ (typePathOf (c), "a:b/c");
    EXPECT_EQ (findTreeByTypePath ("a:b/c", root), c);
}

TEST (GlueAliasTable, anAliasStandsForTheRegisteredTree)
{
    GlueAliasTable table;
    const auto root = makeRoot();
    const auto fx = findTreeByTypePath (fxPath, root);
    const juce::ValueTree linked { "FX", { { "alias", fxPath } } };

    EXPECT_EQ (table.resolve (linked), linked);
    EXPECT_EQ (table.registerSharedTree (fx), fxPath);
    EXPECT_EQ (table.resolve (linked), fx);

    // The second tree has the same content and path but other nodes. As ValueTrees are equal only
    // if they share the same data, the check proves that registering again replaces the earlier
    // tree.
    const auto nextRoot = makeRoot();
    const auto nextFx = findTreeByTypePath (fxPath, nextRoot);
    table.registerSharedTree (nextFx);
    EXPECT_EQ (table.resolve (linked), nextFx);

    const juce::ValueTree unlinked { "FX", { { "alias", "" } } };
    EXPECT_EQ (table.resolve (unlinked), unlinked);
    EXPECT_FALSE (table.resolve ({}).isValid());
    EXPECT_EQ (table.registerSharedTree ({}), "");
}

TEST (GlueAliasTable, anAliasOfANodeThatItsPathCannotReachStandsForNothing)
{
    GlueAliasTable table;
    // A node without a parent has its own type as its path. Searched from that same node, the path
    // would need a child called alone, so the alias leads nowhere.
    const juce::ValueTree alone { "alone" };
    const juce::ValueTree linked { "FX", { { "alias", table.registerSharedTree (alone) } } };

    EXPECT_EQ (table.resolve (linked), linked);
}

}
