/*
 * Checks how a plug-in's state is saved and restored from any thread while only the message thread
 * touches the state itself. Calls from other threads are passed on as messages, so the outcome
 * depends on whether messages are being delivered. If they are not, a save falls back on a
 * snapshot or on the state restored last. The number in current stands for the whole state.
 */
#include "kit/state/StateExchange.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace Vantor::Test
{

/** A state with one number, saved and restored by a DAW's thread. */
class StatesOnAnyThread : public testing::Test
{
protected:
    static juce::MemoryBlock makeState (int number) { return { &number, sizeof (number) }; }
    static int numberIn (const juce::MemoryBlock& state) { return juce::readUnaligned<int> (state.getData()); }

    int save()
    {
        juce::MemoryBlock state;
        exchange.save (state);
        return numberIn (state);
    }

    void restore (const juce::MemoryBlock& state) { exchange.restore (state); }

    /** The message thread delivers messages meanwhile. */
    template <typename Call>
    void onOtherThread (Call&& call)
    {
        // Joining at once would hold up the message thread, which the call may be waiting for. So
        // messages are delivered until the flag is set, and only then is the thread joined.
        std::atomic<bool> hasEnded { false };
        std::thread thread ([&] {
            call();
            hasEnded = true;
        });
        EXPECT_TRUE (waitUntil ([&] { return hasEnded.load(); }));
        thread.join();
    }

    int current = 1;
    StateExchange exchange { [this] { return makeState (current); },
                             [this] (const auto& state) { current = numberIn (state); } };
};

TEST_F (StatesOnAnyThread, areReadAndRecalledByTheMessageThread)
{
    current = 2;
    onOtherThread ([&] { EXPECT_EQ (save(), 2); });

    // The save must already return 3, whether or not the recall has taken place. Only after
    // deliverMessages is current sure to be 3.
    onOtherThread ([&] {
        restore (makeState (3));
        EXPECT_EQ (save(), 3);
    });
    deliverMessages();
    EXPECT_EQ (current, 3);

    restore (makeState (4));
    EXPECT_EQ (current, 4);

    onOtherThread ([&] {
        // With a time to wait, restore returns after the recall, so current can be checked on this
        // thread.
        exchange.restore (makeState (5), 60000);
        EXPECT_EQ (current, 5) << "a thread can wait for the recall";
    });
}

TEST_F (StatesOnAnyThread, areSavedWhileTheMessageThreadIsHeld)
{
    current = 2;
    // Gives the exchange time to take a snapshot of 2.
    Platform::deliverMessagesFor (400);
    current = 3; // too late for a snapshot
    // join blocks the message thread, so the save cannot be answered and has to use the snapshot.
    std::thread ([&] { EXPECT_EQ (save(), 2); }).join();

    // A DAW may have many instances to save meanwhile.
    const auto start = juce::Time::getMillisecondCounter();
    // Once a save has waited in vain, the next must not wait as long again.
    std::thread ([&] { EXPECT_EQ (save(), 2); }).join();
    EXPECT_LT (juce::Time::getMillisecondCounter() - start, 500u);
    EXPECT_EQ (save(), 3) << "on the message thread itself";

    // A restored state is what gets saved, even before the message thread has recalled it.
    std::thread ([&] { restore (makeState (4)); }).join();
    EXPECT_EQ (save(), 4);
    EXPECT_EQ (current, 3);
    deliverMessages();
    EXPECT_EQ (current, 4);
    EXPECT_EQ (save(), 4);
}

TEST_F (StatesOnAnyThread, areCompleteIfTheMessageThreadWasOnlyBusy)
{
    current = 2;
    // The save starts while no messages are delivered and has to hold out through the 1.5 seconds
    // of sleep. Messages must flow again before the join, or it would never get its answer.
    std::thread daw ([&] { EXPECT_EQ (save(), 2); });
    juce::Thread::sleep (1500);
    Platform::deliverMessagesFor (300);
    daw.join();
}

}
