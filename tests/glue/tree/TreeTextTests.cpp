/*
 * Checks two helpers that read a ValueTree: one prints it as text, the other finds the path to the
 * first node of a type. The expected text is compared character by character, line ends included.
 * The search is run on one tree with several types and starting paths.
 */
#include "glue/tree/TreeText.h"

#include "glue/tree/Identifiers.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

TEST (TreeText, printsEveryKindThatHasAText)
{
    // The array in parameters has no text, so it is missing from the output below without leaving
    // a line.
    juce::ValueTree tree (Id::root,
                          { { Id::treeVersion, 1 },
                            { Id::name, "a \"b\"" },
                            { Id::gain, 0.5 },
                            { Id::mute, true },
                            { Id::uid, juce::int64 (1) << 40 },
                            { Id::parameters, juce::Array<juce::var> { 1, 2 } } },
                          { juce::ValueTree (Id::appState) });

    // Quotes within a value are not escaped. Opening and property lines end in "\r\n", closing
    // braces in "\n" alone.
    EXPECT_EQ (toDebugString (tree),
               "{ Ident : \"root\"\r\n"
               "  {\"treeVersion\" : 1 }\r\n"
               "  {\"name\" : \"a \"b\"\" }\r\n"
               "  {\"gain\" : 0.5 }\r\n"
               "  {\"mute\" : true }\r\n"
               "  {\"uid\" : 1099511627776 }\r\n"
               "  { Ident : \"appState\"\r\n"
               "  }\n"
               "}\n");

    EXPECT_EQ (toDebugString ({}), "{ Ident : \"\"\r\n}\n");
}

TEST (TreeText, findsTheShallowestNodeOutsideTheDevices)
{
    // uid occurs twice: the one directly below the root wins over the one in Apps, although Apps
    // comes first. hwin exists only inside dev, where the search does not go, while dev itself can
    // be found.
    const juce::ValueTree tree (Id::root,
                                {},
                                { { Id::dev, {}, { juce::ValueTree (Id::hwin) } },
                                  { Id::Apps, {}, { { Id::VantorGlue, {}, { juce::ValueTree (Id::name) } }, juce::ValueTree (Id::uid) } },
                                  juce::ValueTree (Id::uid) });

    struct
    {
        juce::Identifier type;
        const char *given, *path;
        bool isFound;
    } const rows[] = {
        { Id::uid, "", "/uid", true },
        { Id::name, "", "/Apps/VantorGlue/name", true },
        { Id::dev, "", "/dev", true },
        { Id::hwin, "", "/", false },
        { Id::Apps, "/a/b/", "/a/b/Apps", true },
    };

    for (const auto& row : rows)
    {
        // Goes in as the start of the path and comes out extended. A failed search still turns ""
        // into "/", and a given slash at the end is not doubled.
        juce::String path (row.given);
        EXPECT_EQ (findPathToType (tree, row.type, path), row.isFound) << row.path;
        EXPECT_EQ (path, row.path);
    }
}

}
