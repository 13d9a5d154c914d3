/*
 * Checks how a mapper gives the nodes and properties of a ValueTree text keys and numbers, and how
 * it finds them again. Most key checks flatten a whole tree through collectKeys into one line, so
 * that a missing or surplus key shows at its place. The fixture holds a small tree with its mapper
 * already set to that root. The mapper is told of added and removed subtrees by explicit calls,
 * and a number counts as confirmed only after applyKeyTable has covered its key.
 */
#include "glue/tree/Identifiers.h"
#include "glue/tree/ValueTreePathMapperWithIndex.h"
#include "tests/glue/support/DeviceTrees.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace Vantor::Test
{

namespace
{

/** The keys of a tree's properties and of everything below it; "-" where there is none. */
void collectKeys (const ValueTreeKeyMapper& mapper, const juce::ValueTree& tree, juce::StringArray& keys)
{
    // The mapper reports a missing key by throwing std::logic_error. Turning that into "-" keeps
    // the place in the list; other exceptions pass through and fail the test.
    const auto add = [&] (auto&& getKey) {
        try
        {
            keys.add (getKey());
        }
        catch (const std::logic_error&)
        {
            keys.add ("-");
        }
    };

    add ([&] { return mapper.keyForTree (tree); });

    // The order is the node itself, its properties, then its children, each with everything below
    // it. The fixture's tree gives "/root /version /a /a/x /a/y /a/b /a/b/x".
    for (int i = 0; i < tree.getNumProperties(); ++i)
        add ([&] { return mapper.keyForProperty (tree, tree.getPropertyName (i)); });

    for (const auto& child : tree)
        collectKeys (mapper, child, keys);
}

juce::String allKeys (const ValueTreeKeyMapper& mapper)
{
    juce::StringArray keys;
    collectKeys (mapper, mapper.getRoot(), keys);
    return keys.joinIntoString (" ");
}

struct ValueTreePathMapper : testing::Test
{
    // The members below are initialised before this body runs, so both the root and the mapper
    // exist here.
    ValueTreePathMapper() { mapper.setRootAndGroup (root); }

    juce::ValueTree root { Id::root,
                           { { "version", 1 } },
                           { { "a", { { "x", 1 }, { "y", 2 } }, { { "b", { { "x", 3 } } } } } } };
    // Shares its node with the root's child, so changes through it are changes to the root's tree.
    juce::ValueTree a = root.getChild (0);
    ValueTreePathMapperWithIndex mapper { {} };
};

}

TEST (ValueTreeKeyMapper, namesByTheTypesBelowTheRoot)
{
    // The root is "/root" itself, but its name is left out of every key below it. A slash within a
    // name becomes a colon, so "a/b" and "a:b" want the same key and the later one goes without. A
    // second child of a type loses its key along with all it contains: the three dashes are that
    // "a", its "x" and its "b", although "/a/x" is not taken. "rootless" shows that only the
    // root's whole name is dropped, not a matching beginning.
    struct
    {
        const char* name;
        juce::ValueTree root;
        const char* keys;
    } const rows[] = {
        { "root, its child and their properties",
          { "root", { { "p", 1 } }, { { "appState", { { "shown", true } }, { juce::ValueTree ("in") } } } },
          "/root /p /appState /appState/shown /appState/in" },
        { "a slash within a name", { "root", {}, { { "a/b", { { "c/d", 1 } } } } }, "/root /a:b /a:b/c:d" },
        { "of two children of a type only the first, and what follows",
          { "root", {}, { { "a", {}, { juce::ValueTree ("b") } }, { "a", { { "x", 1 } }, { juce::ValueTree ("b") } }, juce::ValueTree ("c") } },
          "/root /a /a/b - - - /c" },
        { "a taken property key leaves out that property alone",
          { "root", { { "a/b", 1 }, { "a:b", 2 }, { "c", 3 } }, { juce::ValueTree ("d") } },
          "/root /a:b - /c /d" },
        { "a type that begins like the root's", { "root", {}, { { "rootless", {}, { juce::ValueTree ("a") } } } }, "/root /rootless /rootless/a" },
    };

    for (const auto& row : rows)
    {
        ValueTreePathMapperWithIndex mapper ({});
        mapper.setRootAndGroup (row.root);
        EXPECT_EQ (allKeys (mapper), row.keys) << row.name;
    }
}

TEST_F (ValueTreePathMapper, findsTreesAndPropertiesByTheirKeys)
{
    // For a node the descriptor gives the parent as tree and the node itself as childTree; for a
    // property, tree is the node that holds it.
    const auto& tree = mapper.descriptorForKey ("/a/b");
    EXPECT_EQ (tree.tree, a);
    EXPECT_EQ (tree.childTree, a.getChild (0));

    const auto& property = mapper.descriptorForKey ("/a/b/x");
    EXPECT_TRUE (property.isProperty());
    EXPECT_EQ (property.tree, a.getChild (0));

    EXPECT_THROW (mapper.descriptorForKey ("/b"), std::logic_error);
    // A node is known by identity: another one of type "a" has no key.
    EXPECT_THROW (mapper.keyForTree (juce::ValueTree ("a")), std::logic_error);
}

TEST_F (ValueTreePathMapper, followsWhatComesAndGoes)
{
    // Removing something from the tree does not take away its key; that needs a call to the
    // mapper.
    a.removeProperty ("x", nullptr);
    EXPECT_EQ (mapper.keyForProperty (a, "x"), "/a/x") << "still needed to tell the peer";

    root.removeChild (a, nullptr);
    EXPECT_EQ (mapper.keyForTree (a), "/a");

    mapper.removeTreeRecursively (a);
    EXPECT_EQ (allKeys (mapper), "/root /version");

    // "/a/x" must go too, although the property had left the tree before removeTreeRecursively saw
    // it.
    for (const auto* key : { "/a", "/a/x", "/a/b", "/a/b/x" })
        EXPECT_THROW (mapper.descriptorForKey (key), std::logic_error) << key;

    // The freed keys can be given again. Only what the new node holds comes back, so "/a/y" and
    // "/a/b" stay away.
    const juce::ValueTree newA ("a", { { "x", 4 } }, {});
    root.appendChild (newA, nullptr);
    mapper.addSubtree (newA);
    EXPECT_EQ (allKeys (mapper), "/root /version /a /a/x");
}

TEST_F (ValueTreePathMapper, usesNumbersOnceThePeerKnowsThem)
{
    // A key's own number is its JUCE hash, with the bits of the signed result read as unsigned.
    const auto hashOfKey = static_cast<juce::uint32> (juce::String ("/a/x").hashCode());

    EXPECT_FALSE (mapper.isIndexConfirmed (a, "x"));
    // The own number can be looked up at once, even while it is unconfirmed.
    EXPECT_EQ (mapper.descriptorForIndex (hashOfKey).tree, a);

    // The table pairs a number with a key. 5 becomes a further way to find "y", which still sends
    // its own number, and the entry that gives the number of "/a/x" to another key does not take
    // it from "x".
    mapper.applyKeyTable ("/root", { { 5, "/a/y" }, { hashOfKey, "/elsewhere" } });
    EXPECT_EQ (mapper.confirmedIndex (a, "x"), hashOfKey);
    EXPECT_EQ (mapper.descriptorForIndex (5).name, juce::Identifier ("y")) << "learnt from the peer";
    EXPECT_NE (mapper.confirmedIndex (a, "y"), 5u) << "a key keeps its own number";

    const juce::ValueTree added ("c", { { "x", 1 } }, {});
    a.appendChild (added, nullptr);
    mapper.addSubtree (added);
    EXPECT_FALSE (mapper.isIndexConfirmed (added, "x"));
    // The first argument names the subtree that is confirmed, and an empty table is enough for
    // that.
    mapper.applyKeyTable ("/a/c", {});
    EXPECT_TRUE (mapper.isIndexConfirmed (added, "x"));

    mapper.removeKeyForProperty (a, "x");
    EXPECT_FALSE (mapper.isIndexConfirmed (a, "x"));
    EXPECT_THROW (mapper.descriptorForIndex (hashOfKey), std::logic_error);
}

TEST (ValueTreeKeyMapper, sendsTheSecondOfTwoEqualHashesByItsText)
{
    // 31 × 'A' + 'a' equals 31 × 'B' + 'B'.
    const juce::ValueTree root ("root", { { "Aa", 1 }, { "BB", 2 } }, {});
    // Both names hash to 2112, and the same slash in front keeps the whole keys equal in hash as
    // well. "Aa" comes first and gets the number; "BB" stays unconfirmed for good but keeps its
    // text key.
    ValueTreePathMapperWithIndex mapper ({});
    mapper.setRootAndGroup (root);
    mapper.applyKeyTable ("/root", {});

    EXPECT_TRUE (mapper.isIndexConfirmed (root, "Aa"));
    EXPECT_FALSE (mapper.isIndexConfirmed (root, "BB"));
    EXPECT_EQ (mapper.keyForProperty (root, "BB"), "/BB");
}

TEST (ValueTreeKeyMapper, namesEverythingInADevice)
{
    ValueTreePathMapperWithIndex mapper ({});
    mapper.setRootAndGroup (makeDeviceState ({ InterfaceModel::corvaneDesktop, InterfaceModel::plx4r }));
    // The spaces set the mark for a missing key apart from a hyphen within a name.
    EXPECT_FALSE (allKeys (mapper).contains (" - "));
}

}
