#include "host/processor/StateExchange.h"

#include "glue/sync/TreeReader.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int longestWaitMs = 1000, keepIntervalMs = 1000;

}

StateExchange::StateExchange (Read readState, Recall recallState)
    : read (std::move (readState)), recall (std::move (recallState))
{
    keep();
    startTimer (keepIntervalMs);
}

void StateExchange::keep()
{
    if (isRecalling())
        return;

    juce::MemoryBlock state;

    {
        juce::MemoryOutputStream stream (state, false);
        read().writeToStream (stream);
    }

    const juce::ScopedLock scopedLock (lock);

    if (numPendingRecalls == 0)
        lastKept = std::move (state);
}

void StateExchange::save (juce::MemoryBlock& destination)
{
    if (! isRecalling())
        liveness.call (longestWaitMs, [this] { keep(); });

    const juce::ScopedLock scopedLock (lock);
    destination = lastKept;
}

void StateExchange::restore (const void* data, int size)
{
    const auto state = ValueTreeSyncProtocol::readTree (data, static_cast<size_t> (juce::jmax (0, size)));

    if (! state.isValid())
        return;

    {
        const juce::ScopedLock scopedLock (lock);
        lastKept.replaceAll (data, static_cast<size_t> (size));
        pendingRecalls.push_back (state);
        ++numPendingRecalls;
    }

    if (juce::MessageManager::getInstance()->currentThreadHasLockedMessageManager())
        recallPending();
    else
        liveness.post ([this] { recallPending(); });
}

void StateExchange::recallPending()
{
    const auto takeNext = [this] {
        const juce::ScopedLock scopedLock (lock);
        const auto state = pendingRecalls.empty() ? juce::ValueTree() : pendingRecalls.front();

        if (state.isValid())
            pendingRecalls.pop_front();

        return state;
    };

    for (auto state = takeNext(); state.isValid(); state = takeNext())
    {
        recall (state);
        --numPendingRecalls;
    }
}

}
