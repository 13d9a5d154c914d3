#include "host/processor/StateExchange.h"

#include "glue/sync/TreeReader.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int longestWaitMs = 1000;

}

StateExchange::StateExchange (Read readState, Recall recallState)
    : read (std::move (readState)), recall (std::move (recallState))
{
    write();
}

void StateExchange::write()
{
    juce::MemoryBlock state;

    {
        juce::MemoryOutputStream stream (state, false);
        read().writeToStream (stream);
    }

    const juce::ScopedLock scopedLock (lock);

    if (numPendingRecalls == 0)
        lastWritten = std::move (state);
}

void StateExchange::save (juce::MemoryBlock& destination)
{
    const auto isRecalling = [this] {
        const juce::ScopedLock scopedLock (lock);
        return numPendingRecalls > 0;
    };

    if (! isRecalling())
        liveness.call (longestWaitMs, [this] { write(); });

    const juce::ScopedLock scopedLock (lock);
    destination = lastWritten;
}

void StateExchange::restore (const void* data, int size)
{
    const auto state = ValueTreeSyncProtocol::readTree (data, static_cast<size_t> (juce::jmax (0, size)));

    if (! state.isValid())
        return;

    {
        const juce::ScopedLock scopedLock (lock);
        lastWritten.replaceAll (data, static_cast<size_t> (size));
        ++numPendingRecalls;
    }

    const auto recallNow = [this, state] {
        recall (state);
        const juce::ScopedLock scopedLock (lock);
        --numPendingRecalls;
    };

    if (juce::MessageManager::getInstance()->currentThreadHasLockedMessageManager())
        recallNow();
    else
        liveness.post (recallNow);
}

}
