#pragma once

#include "platform/LivenessToken.h"

#include <juce_data_structures/juce_data_structures.h>
#include <juce_events/juce_events.h>

#include <atomic>
#include <deque>
#include <functional>

namespace Vantor::Mirel
{

/** Takes the states that a workstation saves and restores, on any thread, to and from the message thread. */
class StateExchange : private juce::Timer
{
public:
    using Read = std::function<juce::ValueTree()>;
    using Recall = std::function<void (const juce::ValueTree&)>;

    /** Both functions are called on the message thread, the first one already here. */
    StateExchange (Read, Recall);

    /** Any thread: writes the state that the message thread reads now. A recall that it has not made yet is saved as it came.
        The workstation may be holding the message thread: then, after a second, the state that was kept last is saved.
    */
    void save (juce::MemoryBlock& destination);

    /** Any thread. Data that hold no state change nothing. */
    void restore (const void* data, int size);

    /** Any thread, the audio thread too: whether the message thread has still to recall what was restored. */
    bool isRecalling() const noexcept { return numPendingRecalls > 0; }

    /** Message thread: recalls it now. */
    void recallPending();

    /** Message thread, each second: writes the state for a workstation that may hold this thread while it saves. */
    void keep();

private:
    void timerCallback() override { keep(); }

    const Read read;
    const Recall recall;

    std::atomic<int> numPendingRecalls { 0 }; // counts the one that is being made
    juce::CriticalSection lock; // guards the following
    juce::MemoryBlock lastKept;
    std::deque<juce::ValueTree> pendingRecalls;

    const Platform::LivenessToken liveness;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (StateExchange)
};

}
