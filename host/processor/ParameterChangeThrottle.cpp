#include "host/processor/ParameterChangeThrottle.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int intervalMs = 102;

void send (juce::AudioProcessorParameter& target, float value)
{
    target.setValue (value);
    target.sendValueChangedMessageToListeners (value);
}

}

void ParameterChangeThrottle::submit (juce::AudioProcessorParameter& target, float value)
{
    pending[&target] = value;

    if (! isTimerRunning())
        startTimer (intervalMs);
}

void ParameterChangeThrottle::flush (juce::AudioProcessorParameter& target)
{
    if (const auto waiting = pending.extract (&target))
        send (target, waiting.mapped());
}

void ParameterChangeThrottle::timerCallback()
{
    if (pending.empty())
        stopTimer();

    for (const auto& [target, value] : std::exchange (pending, {}))
        send (*target, value);
}

}
