#pragma once

#include "platform/LivenessToken.h"

#include <juce_events/juce_events.h>

#include <atomic>
#include <deque>
#include <functional>

namespace Vantor
{

/** Takes the states that a DAW saves and restores, on any thread, to and from the message thread. */
class StateExchange : private juce::Timer
{
public:
    using Read = std::function<juce::MemoryBlock()>;
    using Recall = std::function<void (const juce::MemoryBlock&)>;

    /** Both functions are called on the message thread, the first one already here. */
    StateExchange (Read, Recall);

    /** Any thread: writes the state that the message thread reads now. A recall that it has not made yet is saved as
        it came. The DAW may be holding the message thread: then, after a second, the state that was kept last is saved.
    */
    void save (juce::MemoryBlock& destination);

    /** Any thread. The caller has checked that the bytes are a state. The message thread recalls it at once; another
        thread waits for that no longer than it says here.
    */
    void restore (const juce::MemoryBlock& state, int timeoutMs = 0);

    /** Any thread, the audio thread too: whether the message thread has still to recall what was restored. */
    bool isRecalling() const noexcept { return numPendingRecalls > 0; }

    /** Message thread: recalls it now. */
    void recallPending();

    /** Message thread, each second: writes the state for a DAW that may hold this thread while it saves. */
    void keep();

private:
    void timerCallback() override { keep(); }

    const Read read;
    const Recall recall;

    std::atomic<int> numPendingRecalls { 0 }; // counts the one that is being made
    juce::CriticalSection lock; // guards the following
    juce::MemoryBlock lastKept;
    std::deque<juce::MemoryBlock> pendingRecalls;

    const Platform::LivenessToken liveness;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (StateExchange)
};

}
