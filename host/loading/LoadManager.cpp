#include "host/loading/LoadManager.h"

#include <algorithm>
#include <utility>

namespace Vantor::Mirel
{

LoadManager::LoadManager (int pauseMs, std::function<void (const LoadQueueEntry&)> load, std::function<void()> onFinished)
    : pause (pauseMs), loadEntry (std::move (load)), finished (std::move (onFinished))
{
}

void LoadManager::request (const LoadQueueEntry& entry)
{
    if (std::none_of (queue.begin(), queue.end(), [&] (const auto& other) { return other.slot == entry.slot; }))
        queue.push_back (entry);

    busy = true;

    if (! isTimerRunning())
        startTimer (getPause());
}

void LoadManager::noteChange()
{
    busy = true;

    if (queue.empty() || ! isTimerRunning())
        startTimer (getPause());
}

void LoadManager::hurry()
{
    isHurrying = true;

    if (isTimerRunning())
        startTimer (getPause());
}

void LoadManager::cancel (const juce::ValueTree& slot)
{
    queue.erase (std::remove_if (queue.begin(), queue.end(), [&] (const auto& entry) { return entry.slot == slot; }), queue.end());
}

void LoadManager::cancelAll()
{
    queue.clear();
    stopTimer();
    isHurrying = false;
    busy = isLoading;
}

void LoadManager::finish()
{
    while (busy && ! isLoading)
        loadNext();
}

void LoadManager::timerCallback()
{
    // A plug-in may run the message loop while it is created, so this can be called during a load.
    stopTimer();

    if (! isLoading)
        loadNext();
}

void LoadManager::loadNext()
{
    if (! queue.empty())
    {
        const juce::ScopedValueSetter<bool> setter (isLoading, true);
        const auto entry = queue.front();
        queue.pop_front();
        loadEntry (entry);
    }

    if (! queue.empty())
        return startTimer (getPause());

    stopTimer();
    isHurrying = false;
    busy = false;
    finished();
}

}
