#pragma once

#include "platform/LivenessToken.h"

#include <juce_data_structures/juce_data_structures.h>

#include <functional>

namespace Vantor::Mirel
{

/** Brings the states that a workstation saves and restores, on any thread, to and from the message thread. */
class StateExchange
{
public:
    struct Owner
    {
        std::function<juce::ValueTree()> read;
        std::function<void (const juce::ValueTree&)> recall;
    };

    /** The functions are called on the message thread. */
    explicit StateExchange (Owner);

    /** Any thread: the state as it is now, or as the last recall leaves it. The workstation may be holding the message
        thread; after a second without an answer it gets the state that was written last.
    */
    void save (juce::MemoryBlock& destination);

    /** Any thread. Data that hold no state change nothing. */
    void restore (const void* data, int size);

private:
    juce::MemoryBlock writeNow();

    const Owner owner;
    juce::CriticalSection lock; // guards the following
    juce::MemoryBlock lastWritten;
    int numPendingRecalls = 0;

    Platform::LivenessToken liveness;
};

}
