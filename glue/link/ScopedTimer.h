#pragma once

#include <juce_events/juce_events.h>

#include <functional>

namespace Vantor
{

/** Calls a function on the message thread after each period, or only once; stops when it is destroyed. */
class ScopedTimer final : private juce::Timer
{
public:
    enum class Repeat
    {
        once,
        always
    };

    ScopedTimer (int periodMs, Repeat, std::function<void()> function);
    ~ScopedTimer() override;

private:
    void timerCallback() override;

    const std::function<void()> function;
    const Repeat repeat;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ScopedTimer)
};

}
