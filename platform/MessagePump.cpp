/*
 * Delivers queued messages one at a time until none is left; the timed waits repeat this between
 * short sleeps.
 */
#include "platform/MessagePump.h"

#include <juce_events/juce_events.h>

namespace juce
{
// The framework's own step of its message loop, on every system.
bool dispatchNextMessageOnSystemQueue (bool returnIfNoPendingMessages);
}

namespace Vantor::Platform
{

void deliverMessages()
{
    while (juce::dispatchNextMessageOnSystemQueue (true))
    {
    }
}

void deliverMessagesFor (int milliseconds)
{
    // The condition never holds, so the wait always lasts the full time.
    juce::ignoreUnused (waitUntil ([] { return false; }, milliseconds));
}

bool waitUntil (const std::function<bool()>& condition, int timeoutMs)
{
    const auto end = juce::Time::getMillisecondCounter() + static_cast<juce::uint32> (timeoutMs);

    for (;;)
    {
        deliverMessages();

        // Tested before the clock, so even a time-out of 0 delivers messages and checks once.
        if (condition())
            return true;

        if (juce::Time::getMillisecondCounter() >= end)
            return false;

        juce::Thread::sleep (1);
    }
}

}
