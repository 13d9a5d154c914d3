#pragma once

#include "platform/LivenessToken.h"

#include <juce_events/juce_events.h>

#include <atomic>
#include <deque>
#include <functional>

namespace Vantor
{

/** Lets a DAW save and restore state on any thread, while the state itself is only touched on the message thread. */
class StateExchange : private juce::Timer
{
public:
    using Read = std::function<juce::MemoryBlock()>;
    using Recall = std::function<void (const juce::MemoryBlock&)>;

    /** Both functions are called on the message thread. The constructor already calls Read once. */
    StateExchange (Read, Recall);

    /** Any thread: asks the message thread for the current state. A restored state that has not been recalled yet is
        saved unchanged. If the DAW blocks the message thread, the last snapshot is saved after two seconds, and in all
        other instances at once.
    */
    void save (juce::MemoryBlock& destination);

    /** Any thread: restores bytes that the caller has checked to be a valid state. On the message thread the state is
        recalled at once; another thread waits for the recall for at most timeoutMs.
    */
    void restore (const juce::MemoryBlock& state, int timeoutMs = 0);

    /** Any thread, including the audio thread: whether a restored state is still waiting to be recalled. */
    bool isRecalling() const noexcept { return numPendingRecalls > 0; }

    /** Message thread: recalls a pending state now. */
    void recallPending();

private:
    void timerCallback() override { keep(); }

    /** Takes a snapshot of the state, in case the DAW blocks the message thread while it saves. */
    void keep();

    const Read read;
    const Recall recall;

    std::atomic<int> numPendingRecalls { 0 }; // includes a recall that is in progress
    juce::CriticalSection lock; // guards the members below
    juce::MemoryBlock lastKept;
    std::deque<juce::MemoryBlock> pendingRecalls;

    const Platform::LivenessToken liveness;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (StateExchange)
};

}
