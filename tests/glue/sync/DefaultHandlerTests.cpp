/*
 * Calls a handler directly, as a decoder would, and checks what happens to a small tree that the
 * fixture builds anew for each test. The handler works on three things that the tests also see:
 * the tree, a mapper from paths and indices to its parts, and a transmitter. Results are compared
 * as XML, as log text or as the messages sent. In the longer tests each step works on the tree
 * that the last one left, so their order matters.
 */
#include "glue/sync/DefaultHandler.h"

#include "glue/sync/Transmitter.h"
#include "glue/tree/TreeText.h"
#include "glue/tree/ValueTreePathMapperWithIndex.h"
#include "tests/glue/support/LogCapture.h"

#include <gtest/gtest.h>

namespace Vantor::ValueTreeSyncProtocol::Test
{

namespace
{

struct DefaultHandler : testing::Test
{
    DefaultHandler() { mapper.setRootAndGroup (root); }

    juce::String xml() const { return root.toXmlString (juce::XmlElement::TextFormat().singleLine().withoutHeader()); }

    juce::String resultOf (const juce::String& command)
    {
        const Vantor::Test::LogCapture log (Log::command);
        handler.handleMessage_command (command);
        return log.text;
    }

    juce::ValueTree root { "root", {}, { { "a", { { "x", 1 } }, { juce::ValueTree ("b"), juce::ValueTree ("c") } } } };
    // Refers to the same node as the child in root, so reads through it show what the handler
    // changed.
    juce::ValueTree a = root.getChild (0);
    ValueTreePathMapperWithIndex mapper { {} };
    Transmitter transmitter;
    Decoder::DefaultHandler handler { root, mapper, &transmitter };
};

}

TEST_F (DefaultHandler, appliesWhatThePeerSends)
{
    handler.handleMessage_setPropertyByPath ("/a/x", 2);
    EXPECT_EQ (xml(), R"(<root><a x="2"><b/><c/></a></root>)");

    // The index of a path is its hash; the cast turns a negative hash into the unsigned number
    // used in messages.
    handler.handleMessage_setPropertyByIndex (static_cast<uint32_t> (juce::String ("/a/x").hashCode()), 3);
    EXPECT_EQ (xml(), R"(<root><a x="3"><b/><c/></a></root>)");

    handler.handleMessage_moveChild ("/a", 1, 0);
    EXPECT_EQ (xml(), R"(<root><a x="3"><c/><b/></a></root>)");

    handler.handleMessage_deleteItem ("/a/x");
    EXPECT_EQ (xml(), "<root><a><c/><b/></a></root>") << "a property";

    handler.handleMessage_deleteItem ("/a/b");
    EXPECT_EQ (xml(), "<root><a><c/></a></root>") << "a tree";

    // None of these changes the tree: /root names the root's own type, and paths start below it.
    for (const auto* unknown : { "/z", "/root", "" })
        handler.handleMessage_deleteItem (unknown);

    handler.handleMessage_setPropertyByPath ("/z", 1);
    handler.handleMessage_moveChild ("/a", 7, 0xffffffff);
    EXPECT_EQ (xml(), "<root><a><c/></a></root>") << "what names nothing";
}

TEST_F (DefaultHandler, putsReceivedTreesWhereTheyBelong)
{
    // The rows share one tree. A replaced tree goes to the end of its parent, so b moves behind d;
    // an invalid one leaves the old c alone.
    struct
    {
        const char *name, *path;
        juce::ValueTree tree;
        const char* result;
    } const rows[] = {
        { "new", "/a/d", juce::ValueTree ("d"), R"(<root><a x="1"><b/><c/><d/></a></root>)" },
        { "in place of an old one", "/a/b", { "b", { { "y", 1 } } }, R"(<root><a x="1"><c/><d/><b y="1"/></a></root>)" },
        { "damaged", "/a/c", {}, R"(<root><a x="1"><c/><d/><b y="1"/></a></root>)" },
        { "below the root", "/e", juce::ValueTree ("e"), R"(<root><a x="1"><c/><d/><b y="1"/></a><e/></root>)" },
    };

    for (const auto& row : rows)
    {
        handler.handleMessage_setTree (row.path, row.tree);
        EXPECT_EQ (xml(), row.result) << row.name;
    }
}

TEST_F (DefaultHandler, createsMissingParentsWithoutTellingThePeer)
{
    struct MuteObserver : juce::ValueTree::Listener
    {
        void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree& child) override
        {
            // Writes + when the transmitter would send at that moment and - when it wouldn't. The
            // root's listener also hears of children added further down.
            sent += child.getType().toString() + (transmitter.shouldTransmit ({}) ? "+" : "-");
        }

        explicit MuteObserver (const Transmitter& t)
            : transmitter (t)
        {
        }

        const Transmitter& transmitter;
        juce::String sent;
    };

    MuteObserver observer (transmitter);
    root.addListener (&observer);
    testing::internal::CaptureStdout();
    handler.handleMessage_setTree ("/a/p:q/r/s", juce::ValueTree ("s"));
    EXPECT_EQ (testing::internal::GetCapturedStdout(),
               "Parent path: /a/p:q/r for new child tree at: /a/p:q/r/s does not exist. creating placeholder tree(s)");
    // The two placeholders are added while sending is off, the received tree itself while it is
    // on. The : in the path stands for the / in a type.
    EXPECT_EQ (observer.sent, "p/q-r-s+");
    EXPECT_TRUE (a.getChildWithName ("p/q").getChild (0).getChild (0).hasType ("s"));
}

TEST_F (DefaultHandler, answersTheRequestForTheTree)
{
    struct Replies : Transmitter
    {
        void transmit (std::shared_ptr<Message> message) override { types.push_back (message->getType()); }
        std::vector<MessageType> types;
    };

    Replies replies;
    Decoder::DefaultHandler answering (root, mapper, &replies);
    answering.handleMessage_getEntireTree();
    // The tree comes before the keys; a handler with an invalid tree sends neither.
    EXPECT_EQ (replies.types, (std::vector { MessageType::setEntireTree, MessageType::setKeys }));

    replies.types.clear();
    Decoder::DefaultHandler withoutTree ({}, mapper, &replies);
    withoutTree.handleMessage_getEntireTree();
    EXPECT_TRUE (replies.types.empty());
}

TEST_F (DefaultHandler, setsPropertiesByTextCommands)
{
    a.setProperty ("d", 0.5, nullptr);
    a.setProperty ("f", false, nullptr);
    a.setProperty ("l", juce::int64 (1), nullptr);
    a.setProperty ("s", "old", nullptr);
    // Registers a anew, so that the mapper also knows the properties just added.
    mapper.removeTreeRecursively (a);
    mapper.addSubtree (a);

    // A command keeps the type of the property, so 7.9 becomes 7, and 99999999999 is too big for x
    // but fits l. After a refused operand the old value stays, which is why 7 comes again.
    struct
    {
        const char *command, *result, *property;
        juce::var value;
    } const rows[] = {
        { "/a/x 48000", "", "x", 48000 },
        { "/a/x 7.9", "", "x", 7 },
        { "/a/x seven", "Could not convert operand to int.\r\n", "x", 7 },
        { "/a/x 99999999999", "Could not convert operand to int.\r\n", "x", 7 },
        { "/a/x", "", "x", 7 },
        { "/a/d -1.5dB", "", "d", -1.5 },
        { "/a/d x", "Could not convert operand to double.\r\n", "d", -1.5 },
        { "/a/l 99999999999", "", "l", juce::int64 (99999999999) },
        { "/a/s new", "", "s", "new" },
        { "/a/f 1", "", "f", true },
        { "/a/f false", "", "f", false },
        { "/a/f yes", "Could not convert operand to bool.\r\n", "f", false },
        { "/a/x 8 more words", " more words", "x", 8 },
        { "/a/b 1", "path is not a property: /a/b\r\n", "x", 8 },
        { "no command", "no command", "x", 8 },
        { "", "", "x", 8 },
    };

    for (const auto& row : rows)
    {
        EXPECT_EQ (resultOf (row.command), row.result) << row.command;
        // Compares the type too: a 7 stored as a double or a text would fail.
        EXPECT_TRUE (a[row.property].equalsWithSameType (row.value)) << row.command;
    }

    EXPECT_EQ (resultOf ("p3"), toDebugString (root));
}

}
