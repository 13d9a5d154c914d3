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
    // Each fade-in is asked for with a line of its own, so no fade-out can be due from before it.
    if (hasGoneUp.exchange (false))
        logLine ("processor up", running);

    if (hasGoneDown.exchange (false))
        logLine ("processor down", silent);
}

void ChainFade::fadeOut()
{
    // Where the last edit's fade-in has not begun, the rack stays silent: a fade-out would begin with a click.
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

bool ChainFade::process (juce::AudioBuffer<float>& buffer) noexcept
{
    auto state = procState.load();

    // A fade is claimed before it is made. Where the message thread was faster, its new state counts.
    while (state == fadingIn || state == fadingOut)
    {
        const auto isUp = state == fadingIn;

        if (procState.compare_exchange_weak (state, isUp ? running : silent))
        {
            buffer.applyGainRamp (0, buffer.getNumSamples(), isUp ? 0.0f : 1.0f, isUp ? 1.0f : 0.0f);
            (isUp ? hasGoneUp : hasGoneDown) = true;
            return true;
        }
    }

    if (state == silent)
        buffer.clear();

    return state == silent;
}

}
