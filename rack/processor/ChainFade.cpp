#include "rack/processor/ChainFade.h"

#include "rack/processor/RackLog.h"

namespace Vantor::Rack
{

namespace
{

constexpr double longestWaitMs = 100.0;

void logLine (const juce::String& message, int state)
{
    writeLog (message + " procState:" + juce::String (state));
}

}

void ChainFade::logWithState (const juce::String& message)
{
    writeDueLogLines();
    logLine (message, procState);
}

void ChainFade::writeDueLogLines()
{
    // If both are due, the fade-in came first: it ended the previous edit, and the fade-out began the next one.
    if (hasFadedIn.exchange (false))
        logLine ("processor up", running);

    if (hasFadedOut.exchange (false))
        logLine ("processor down", silent);
}

void ChainFade::fadeOut()
{
    // If the fade-in after the previous edit hasn't begun, the rack stays silent: a fade-out would begin with a click.
    for (auto state = procState.load();;)
    {
        if (state == unprepared)
            return;

        if (procState.compare_exchange_weak (state, state == running ? fadingOut : silent))
            break;
    }

    logWithState ("betweenRamp go down");
    const auto end = juce::Time::getMillisecondCounterHiRes() + longestWaitMs;

    while (procState == fadingOut && juce::Time::getMillisecondCounterHiRes() < end)
        juce::Thread::sleep (1);

    logWithState ("betweenRamp post sleep");
}

void ChainFade::fadeIn()
{
    for (auto state = procState.load(); state != unprepared;)
        if (procState.compare_exchange_weak (state, fadingIn))
            return logLine ("betweenRamp rampup", fadingIn);
}

void ChainFade::skipFadeIn() noexcept
{
    if (auto state = fadingIn; procState.compare_exchange_strong (state, running))
        hasFadedIn = true;
}

bool ChainFade::process (juce::AudioBuffer<float>& buffer) noexcept
{
    auto state = procState.load();

    // The state changes before the block is faded. If the message thread has just changed it too, the exchange fails,
    // and the newer state counts.
    while (state == fadingIn || state == fadingOut)
    {
        const auto isFadeIn = state == fadingIn;

        if (procState.compare_exchange_weak (state, isFadeIn ? running : silent))
        {
            buffer.applyGainRamp (0, buffer.getNumSamples(), isFadeIn ? 0.0f : 1.0f, isFadeIn ? 1.0f : 0.0f);
            (isFadeIn ? hasFadedIn : hasFadedOut) = true;
            return true;
        }
    }

    if (state == silent)
        buffer.clear();

    return state == silent;
}

}
