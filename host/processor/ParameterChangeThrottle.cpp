#include "host/processor/ParameterChangeThrottle.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int intervalMs = 102;

void send (juce::AudioProcessorParameter& target)
{
    target.sendValueChangedMessageToListeners (target.getValue());
}

}

void ParameterChangeThrottle::submit (juce::AudioProcessorParameter& target)
{
    pending.insert (&target);

    if (! isTimerRunning())
        startTimer (intervalMs);
}

void ParameterChangeThrottle::flush (juce::AudioProcessorParameter& target)
{
    if (pending.erase (&target) > 0)
        send (target);
}

void ParameterChangeThrottle::timerCallback()
{
    if (pending.empty())
        stopTimer();

    for (auto* target : std::exchange (pending, {}))
        send (*target);
}

}
