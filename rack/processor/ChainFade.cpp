#include "rack/processor/ChainFade.h"

#include "rack/processor/RackLog.h"

#include <algorithm>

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

void ChainFade::prepare (double sampleRate) noexcept
{
    mute.prepare (sampleRate);
    procState = running;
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
    // If the fade-in after the previous edit hasn't begun, the rack is still silent.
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
    mute.setMuted (false);
    mute.finish();

    if (auto state = fadingIn; procState.compare_exchange_strong (state, running))
        hasFadedIn = true;
}

bool ChainFade::begin (bool isHeard) noexcept
{
    auto state = procState.load();

    // If the message thread has just begun the next edit, the exchange fails, and the newer state counts.
    const auto isEdited = state == fadingIn && procState.compare_exchange_strong (state, running);

    if (isEdited)
    {
        mute.restart();
        hasFadedIn = true;
    }
    else if (state == silent)
    {
        // There has been no fade-out if no block came in time for it.
        mute.setMuted (true);
        mute.finish();
    }

    isFadingOut = state == fadingOut;

    if (isFadingOut && ! isHeard)
        endFadeOut();

    return isEdited;
}

void ChainFade::process (juce::AudioBuffer<float>& audio) noexcept
{
    // A long block fades out at its end. The chain is edited before the next one, so the silence stays short.
    const auto numSamples = audio.getNumSamples();
    const auto numBefore = isFadingOut ? std::max (0, numSamples - mute.getLength()) : numSamples;

    juce::AudioBuffer<float> before (audio.getArrayOfWritePointers(), audio.getNumChannels(), 0, numBefore);
    mute.applyTo (before);

    if (! isFadingOut)
        return;

    juce::AudioBuffer<float> end (audio.getArrayOfWritePointers(), audio.getNumChannels(), numBefore, numSamples - numBefore);
    mute.setMuted (true);
    mute.applyTo (end);

    if (mute.isSilent())
        endFadeOut();
}

void ChainFade::endFadeOut() noexcept
{
    if (auto state = fadingOut; procState.compare_exchange_strong (state, silent))
        hasFadedOut = true;
}

}
