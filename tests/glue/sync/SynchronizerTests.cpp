/*
 * Runs a synchroniser between a small tree and a recording transmitter. Local changes go into the
 * tree directly, and the messages they cause are read back as text; changes of the peer are
 * encoded, pass through the Decoder and end up in the same tree. The tests hold the two directions
 * apart: a local change is sent once, a received one is never sent back, and values written by a
 * rule are not sent in either case. Taking the messages empties the record, so each check sees
 * only what came since the last one.
 */
#include "glue/sync/VantorValueTreeSynchronizer.h"

#include "glue/sync/Encoder.h"
#include "glue/tree/Identifiers.h"
#include "tests/glue/support/RecordingTransmitter.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

using namespace Vantor;
using namespace Vantor::ValueTreeSyncProtocol;

namespace
{

/** Writes three properties whenever its node's "gain" changes. */
struct DependentValues : SideEffects
{
    using SideEffects::SideEffects;

    // Reacts to "gain" alone. Its own writes to the other three properties come back here as
    // changes and end at this test, so there is no endless loop.
    void handlePropertyChange (const juce::Identifier& property) override
    {
        if (property == Id::gain)
            for (const auto& dependent : { Id::trim, Id::volume, Id::pan })
                setProperty (tree, dependent, tree[Id::gain]);
    }
};

// One rule: a node that has a "gain" gets a DependentValues of its own. The inputs qualify, while
// the root and "dev" do not.
SideEffectFactoryTable makeRules()
{
    const auto hasGain = [] (const auto& node) { return node.hasProperty (Id::gain); };
    const auto create = [] (const auto& node, auto* transmitter) { return std::make_unique<DependentValues> (node, transmitter); };
    return { { hasGain, create } };
}

// Builds new nodes on each call, so two states are equal in content but share nothing.
juce::ValueTree makeState()
{
    const juce::ValueTree input (Id::hwin0, { { Id::gain, 0.0 }, { Id::trim, 0.0 }, { Id::volume, 0.0 }, { Id::pan, 0.0 } });
    const juce::ValueTree other (Id::hwin1, { { Id::gain, 0.0 } });
    return { Id::root, { { Id::version, 1 } }, { { Id::dev, { { Id::name, "a" } }, { input, other } } } };
}

// The order of the members matters: the synchroniser is given the transmitter's address and the
// decoder a reference to the synchroniser, so each must be built after, and destroyed before, what
// it refers to.
struct SynchronizerTest : testing::Test
{
    /** Hands over a message as if it had come from the peer. */
    void receive (const std::shared_ptr<Message>& message)
    {
        const auto& frame = message->getEncodedMessage();
        decoder.processData (frame.getData(), frame.getSize(), &transmitter);
        // This decoder doesn't deliver directly, so the message loop has to run before the tree
        // shows the change.
        Vantor::Test::deliverMessages();
    }

    // Plays the peer's answer to the keys of the tree. Afterwards properties are expected to go
    // out under a number in place of a path.
    void confirmKeys() { receive (Encoder::createMessage_setKeys ("/root", {})); }

    juce::ValueTree root = makeState();
    juce::ValueTree dev = root.getChild (0), input = dev.getChild (0);
    Vantor::Test::RecordingTransmitter transmitter;
    VantorValueTreeSynchronizer synchroniser { {}, &transmitter, makeRules() };
    Decoder decoder { synchroniser };
};

TEST_F (SynchronizerTest, sendsEachLocalChangeOnce)
{
    synchroniser.setRootTree (root);

    // The rows build on each other. "input" still means hwin0 after the move to position 1, and
    // the removal then takes away that same node.
    const struct
    {
        const char* name;
        std::function<void()> change;
        const char* message;
    } rows[] = {
        { "property of the root", [&] { root.setProperty (Id::version, 2, nullptr); }, "setProperty /version int 2" },
        { "property with three dependent ones", [&] { input.setProperty (Id::gain, 1.5, nullptr); }, "setProperty /dev/hwin0/gain double 1.5" },
        { "same value again", [&] { input.setProperty (Id::gain, 1.5, nullptr); }, "" },
        { "property gained after registration", [&] { input.setProperty (Id::mute, true, nullptr); }, "" },
        { "removed property", [&] { dev.removeProperty (Id::name, nullptr); }, "deleteItem /dev/name" },
        { "moved child", [&] { dev.moveChild (0, 1, nullptr); }, "moveChild /dev 0 1" },
        { "removed tree", [&] { dev.removeChild (input, nullptr); }, "deleteItem /dev/hwin0" },
        { "added tree", [&] { dev.appendChild (juce::ValueTree ("hwin2", { { Id::gain, 1 } }), nullptr); }, "setTree /dev/hwin2 <hwin2 gain=\"1\"/>" },
    };

    for (const auto& row : rows)
    {
        row.change();
        EXPECT_EQ (transmitter.takeMessages(), row.message) << row.name;
    }
}

TEST_F (SynchronizerTest, sendsByNumberWhatThePeerHasConfirmed)
{
    synchroniser.setRootTree (root);
    confirmKeys();
    // The number is the hash of the path, read as unsigned because hashCode may be negative. The
    // path starts below the root, so "/root" is not part of it.
    const auto number = juce::String (static_cast<juce::uint32> (juce::String ("/dev/hwin0/trim").hashCode()));

    for (int i = 1; i <= 2; ++i)
    {
        input.setProperty (Id::trim, i, nullptr);
        EXPECT_EQ (transmitter.takeMessages(), "setProperty " + number + " int " + juce::String (i));
        synchroniser.setRootTree (root); // the client adopts each tree twice
        // Neither adopting the same tree again nor handing over an invalid one may undo the
        // confirmation: the second pass expects the number once more, and a message at all.
        synchroniser.setRootTree ({});
    }
}

TEST_F (SynchronizerTest, sendsNothingBack)
{
    receive (Encoder::createMessage_setEntireTree (root));
    const auto received = synchroniser.getRootTree();
    ASSERT_TRUE (received.isEquivalentTo (root));

    // The new value is set on a copy, which serves only to fill the descriptor and leaves the
    // fixture's own input as it was.
    auto sent = input.createCopy();
    sent.setProperty (Id::gain, 3.5, nullptr);
    receive (Encoder::createMessage_setProperty ("/dev/hwin0/gain", Descriptor::forProperty (sent, Id::gain)));
    receive (Encoder::createMessage_setTree ("/dev/hwin2", juce::ValueTree ("hwin2", { { Id::gain, 1.0 } })));
    // The received tree has no "Apps" node, so the missing parent has to be created on the way.
    receive (Encoder::createMessage_setTree ("/Apps/VantorMessenger", juce::ValueTree (Id::VantorMessenger)));
    receive (Encoder::createMessage_deleteItem ("/dev/hwin1", {}));

    const auto inputs = received.getChild (0);
    EXPECT_EQ (inputs.getChild (0)[Id::pan], juce::var (3.5)) << "the rule did not follow the tree";
    EXPECT_TRUE (inputs.getChildWithName ("hwin2").isValid());
    EXPECT_TRUE (received.getChildWithName (Id::Apps).getChildWithName (Id::VantorMessenger).isValid()) << "lost for want of a parent";
    EXPECT_FALSE (inputs.getChildWithName (Id::hwin1).isValid());
    // Five messages changed the tree and the rule wrote three more values, yet nothing may go out,
    // or two peers would echo each other.
    EXPECT_EQ (transmitter.takeMessages(), "");
}

TEST_F (SynchronizerTest, leavesTheOldTreeAlone)
{
    synchroniser.setRootTree (root);
    const auto next = makeState();
    synchroniser.setRootTree (next);

    input.setProperty (Id::gain, 1.0, nullptr);
    EXPECT_EQ (transmitter.takeMessages(), "");
    // The rule must have left the old tree too, otherwise "pan" would have followed "gain" to 1.0.
    EXPECT_EQ (input[Id::pan], juce::var (0.0));

    next.getChild (0).getChild (0).setProperty (Id::gain, 1.0, nullptr);
    EXPECT_EQ (transmitter.takeMessages(), "setProperty /dev/hwin0/gain double 1.0");
}

TEST_F (SynchronizerTest, survivesABadLogMethod)
{
    const juce::ValueTree channel (Id::logCommand, { { Id::logLevel, 0 }, { Id::logMethod, 0 } });
    root.appendChild ({ Id::Logging, {}, { channel } }, nullptr);
    synchroniser.setRootTree (root);
    // The channel is const, so the property is set through a second ValueTree that refers to the
    // same node. The odd value must be sent all the same.
    EXPECT_NO_THROW (juce::ValueTree (channel).setProperty (Id::logMethod, -1, nullptr));
    EXPECT_EQ (transmitter.takeMessages(), "setProperty /Logging/logCommand/logMethod int -1");
}

// Does without the fixture, which holds a synchroniser itself and would make the first
// construction here throw.
TEST (Synchronizer, isAloneInItsProcess)
{
    auto first = std::make_unique<VantorValueTreeSynchronizer> (makeState(), nullptr);
    EXPECT_THROW (VantorValueTreeSynchronizer ({}, nullptr), std::logic_error);
    first.reset();
    EXPECT_NO_THROW (VantorValueTreeSynchronizer (makeState(), nullptr));
}

}
