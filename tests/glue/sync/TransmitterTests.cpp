/*
 * Tests what happens to a message between transmit and the wire. The first half looks into the
 * queue itself, where holds and mutes decide what gets in, newer property values replace waiting
 * ones, and commands stay at the end. The second half uses a connector that sends on a thread of
 * its own, and watches on which thread the nodes held by a message are released and whether the
 * connector can go early.
 */
#include "glue/sync/Encoder.h"
#include "glue/sync/GlueConnectorWithTXThread.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

using namespace ValueTreeSyncProtocol;

namespace
{

// Makes takeOldestMessage public, so that a test can empty the queue by hand without any thread.
struct Queue : Transmitter
{
    using Transmitter::takeOldestMessage;

    juce::ValueTree tree { "t", { { "a", 1 }, { "b", 1 } } };

    void set (const char* property, int value)
    {
        tree.setProperty (property, value, nullptr);
        transmit (Encoder::createMessage_setProperty ("/" + juce::String (property), Descriptor::forProperty (tree, property)));
    }

    /** The waiting messages: "a3" for a property's value, else the number of the type. */
    juce::String takeAll()
    {
        juce::StringArray all;

        while (const auto message = takeOldestMessage())
        {
            const auto& frame = message->getEncodedMessage();

            // Byte 7 is the low byte of the value: three bytes of header, one for the kind of
            // value, then "/a" with its closing zero. This holds for int values and names of one
            // letter only.
            if (message->getType() == MessageType::setProperty)
                all.add (message->getDescriptor().name.toString() + juce::String (static_cast<int> (frame[7])));
            else
                all.add (juce::String (static_cast<int> (message->getType())));
        }

        return all.joinIntoString (" ");
    }
};

}

TEST (Transmitter, asksHoldAndMuteBeforeItQueues)
{
    Queue queue;

    // Offers the same four messages each time: a null one, which must be ignored, then types 1, 3
    // and 6. The answer shows which of them the present state lets in.
    const auto offerAll = [&] {
        queue.transmit ({});
        queue.transmit (Encoder::createMessage_getEntireTree());
        queue.set ("a", 1);
        queue.transmit (Encoder::createMessage_setEntireTree (queue.tree));
        return queue.takeAll();
    };

    EXPECT_EQ (offerAll(), "1 a1");

    {
        const Transmitter::ScopedHold hold (&queue);
        // A hold turns the choice round: the single property is refused and the entire tree let
        // in. The request for the peer's tree passes either way.
        EXPECT_EQ (offerAll(), "1 6");

        {
            // Suspends the hold for its own scope; the check after it wants the hold back.
            const Transmitter::ScopedHoldRelease release (&queue);
            EXPECT_EQ (offerAll(), "1 a1");
        }

        EXPECT_EQ (offerAll(), "1 6");
    }

    {
        // Ends without a hold to restore, and must not leave one behind.
        const Transmitter::ScopedHoldRelease release (&queue);
    }

    EXPECT_EQ (offerAll(), "1 a1") << "there was no hold to come back";

    {
        const Transmitter::ScopedMute mute (&queue, Transmitter::ScopedMute::sideEffects);

        {
            const Transmitter::ScopedMute inner (&queue, Transmitter::ScopedMute::placeholderTrees);
        }

        // Under a mute even the request is refused, which no hold does.
        EXPECT_EQ (offerAll(), "") << "the inner mute must not end the outer one";
    }

    EXPECT_EQ (offerAll(), "1 a1");
}

TEST (Transmitter, replacesOldValuesInTheirPlaceAndKeepsCommandsLast)
{
    Queue queue;
    const auto command = [&] { queue.transmit (Encoder::createMessage_command ("x")); };
    const auto change = [&] { queue.transmit (Encoder::createMessage_deleteItem ("/c", {})); };

    queue.set ("a", 1);
    command();
    queue.set ("b", 2);
    queue.set ("a", 3);
    // 3 takes the place of the waiting 1, and "b" goes in ahead of the command, though it was
    // offered later.
    EXPECT_EQ (queue.takeAll(), "a3 b2 7");

    queue.set ("a", 1);
    change();
    queue.set ("a", 2);
    queue.set ("a", 3);
    // The deletion is a barrier. 2 can't replace the 1 in front of it and is queued behind, where
    // 3 then replaces it.
    EXPECT_EQ (queue.takeAll(), "a1 4 a3") << "a newer value must not reach the node before the change";

    queue.set ("a", 1);
    queue.set ("b", 1);
    EXPECT_EQ (queue.takeOldestMessage()->getDescriptor().name, juce::Identifier ("a"));
    queue.set ("a", 2);
    queue.set ("b", 3);
    EXPECT_EQ (queue.takeAll(), "b3 a2") << "what has been taken can't be replaced";

    queue.set ("a", 1);
    // The copy has equal content but is another node, and values replace each other only within
    // one node.
    queue.tree = queue.tree.createCopy();
    queue.set ("a", 2);
    EXPECT_EQ (queue.takeAll(), "a1 a2") << "the same name on another node";
}

namespace
{

struct Connector : GlueConnectorWithTXThread
{
    Connector()
        : GlueConnectorWithTXThread ({})
    {
    }

    // The sending thread calls sendMessageNow, so it must have stopped before this override and
    // numBytes are gone.
    ~Connector() override { stopSending(); }

    void sendMessageNow (const juce::MemoryBlock& message) override { numBytes += message.getSize(); }

    // Atomic because one thread adds to it while the test reads it from another.
    std::atomic<size_t> numBytes { 0 };
};

/** Notes on which thread the last reference to a child's parent goes. */
struct ThreadOfRelease : juce::ValueTree::Listener
{
    // A parent that is destroyed lets go of its children, and each child's listeners are told on
    // the thread where that happens.
    void valueTreeParentChanged (juce::ValueTree&) override { thread = juce::Thread::getCurrentThreadId(); }

    juce::Thread::ThreadID thread {};
};

}

TEST (GlueConnectorWithTXThread, sendsAndReleasesOnTheMessageThread)
{
    ThreadOfRelease listener;
    juce::ValueTree child ("child");
    child.addListener (&listener);

    Connector connector;

    {
        const juce::ValueTree parent ("parent", {}, { child });
        // Putting the child into its parent has already called the listener, so the note is wiped.
        // After this block the queued message holds the only reference to the parent.
        listener.thread = {};
        connector.transmit (Encoder::createMessage_deleteItem ("/parent", Descriptor::forTree (parent)));
    }

    // 12 bytes are three of header, eight for "/parent" with its closing zero, and the checksum.
    EXPECT_TRUE (waitUntil ([&] { return connector.numBytes == 12 && listener.thread != nullptr; }));
    EXPECT_EQ (listener.thread, juce::Thread::getCurrentThreadId());
}

TEST (GlueConnectorWithTXThread, canGoBeforeItsThreadStarts)
{
    {
        Connector connector;
        connector.transmit (Encoder::createMessage_getEntireTree());
    }

    // The connector is gone by now, so whatever it had posted to the message loop must not touch
    // it.
    deliverMessages();
}

}
