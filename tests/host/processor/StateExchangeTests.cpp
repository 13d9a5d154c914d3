#include "host/processor/StateExchange.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace Vantor::Mirel::Test
{

using Vantor::Test::deliverMessages;
using Vantor::Test::waitUntil;

/** A state with one number, saved and restored by a workstation's thread. */
class StatesOnAnyThread : public testing::Test
{
protected:
    static juce::MemoryBlock makeState (int number)
    {
        juce::MemoryOutputStream stream;
        juce::ValueTree ("state", { { "number", number } }).writeToStream (stream);
        return stream.getMemoryBlock();
    }

    static int numberIn (const juce::MemoryBlock& state)
    {
        return juce::ValueTree::readFromData (state.getData(), state.getSize())["number"];
    }

    int save()
    {
        juce::MemoryBlock state;
        exchange.save (state);
        return numberIn (state);
    }

    void restore (const juce::MemoryBlock& state) { exchange.restore (state.getData(), static_cast<int> (state.getSize())); }

    /** The message thread delivers messages meanwhile. */
    template <typename Call>
    void onOtherThread (Call&& call)
    {
        std::atomic<bool> hasEnded { false };
        std::thread thread ([&] {
            call();
            hasEnded = true;
        });
        EXPECT_TRUE (waitUntil ([&] { return hasEnded.load(); }));
        thread.join();
    }

    int current = 1;
    StateExchange exchange { [this] { return juce::ValueTree ("state", { { "number", current } }); },
                             [this] (const juce::ValueTree& state) { current = state["number"]; } };
};

TEST_F (StatesOnAnyThread, areReadAndRecalledByTheMessageThread)
{
    current = 2;
    onOtherThread ([&] { EXPECT_EQ (save(), 2); });

    onOtherThread ([&] {
        restore (makeState (3));
        EXPECT_EQ (save(), 3);
    });
    deliverMessages();
    EXPECT_EQ (current, 3);

    restore (makeState (4));
    EXPECT_EQ (current, 4);

    auto damaged = makeState (5);
    damaged.setSize (damaged.getSize() - 3);
    restore (damaged);
    EXPECT_EQ (save(), 4);
}

TEST_F (StatesOnAnyThread, areSavedWhileTheMessageThreadIsHeld)
{
    current = 2;
    exchange.keep();
    current = 3; // less than a second ago
    std::thread ([&] { EXPECT_EQ (save(), 2); }).join();

    // What is restored counts at once, here too.
    std::thread ([&] { restore (makeState (4)); }).join();
    EXPECT_EQ (save(), 4);
    EXPECT_EQ (current, 3);
    deliverMessages();
    EXPECT_EQ (current, 4);
    EXPECT_EQ (save(), 4);
}

}
