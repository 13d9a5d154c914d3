#include "kit/state/StateExchange.h"

#include <memory>
#include <optional>
#include <utility>

namespace Vantor
{

namespace
{

/** A snapshot takes about 0.1 ms, so a DAW can save what was changed just before it blocked the message thread. */
constexpr int keepIntervalMs = 200;

constexpr int longestWaitMs = 2000;

/** How many saves, of all instances, have waited in vain for a message thread that has delivered nothing since. */
std::atomic<int> numOverdue { 0 };

/** Counts as one of them until the message that holds it is delivered or dropped. */
struct OverdueSave
{
    OverdueSave() { ++numOverdue; }
    ~OverdueSave() { --numOverdue; }
};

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

    auto state = read();
    const juce::ScopedLock scopedLock (lock);

    if (numPendingRecalls == 0)
        lastKept = std::move (state);
}

void StateExchange::save (juce::MemoryBlock& destination)
{
    // A DAW that blocks the message thread may have many instances to save, so only the first of them waits.
    const auto timeoutMs = numOverdue > 0 ? 0 : longestWaitMs;

    if (! isRecalling() && ! liveness.call (timeoutMs, [this] { keep(); }))
        juce::MessageManager::callAsync ([save = std::make_shared<OverdueSave>()] {});

    const juce::ScopedLock scopedLock (lock);
    destination = lastKept;
}

void StateExchange::restore (const juce::MemoryBlock& state, int timeoutMs)
{
    {
        const juce::ScopedLock scopedLock (lock);
        lastKept = state;
        pendingRecalls.push_back (state);
        ++numPendingRecalls;
    }

    liveness.call (timeoutMs, [this] { recallPending(); });
}

void StateExchange::recallPending()
{
    const auto takeNext = [this]() -> std::optional<juce::MemoryBlock> {
        const juce::ScopedLock scopedLock (lock);

        if (pendingRecalls.empty())
            return {};

        auto state = std::move (pendingRecalls.front());
        pendingRecalls.pop_front();
        return state;
    };

    while (const auto state = takeNext())
    {
        recall (*state);
        --numPendingRecalls;
    }
}

}
