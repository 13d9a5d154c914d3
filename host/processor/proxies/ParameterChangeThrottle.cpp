#include "host/processor/proxies/ParameterChangeThrottle.h"

#include <utility>

namespace Vantor::Mirel
{

namespace
{

constexpr int intervalMs = 102;

}

void ParameterChangeThrottle::submit (VantorParameterProxy& target)
{
    pending.insert (&target);

    if (! isTimerRunning())
        startTimer (intervalMs);
}

void ParameterChangeThrottle::flush (VantorParameterProxy& target)
{
    if (pending.erase (&target) > 0)
        target.tellDaw();
}

void ParameterChangeThrottle::timerCallback()
{
    if (pending.empty())
        stopTimer();

    for (auto* target : std::exchange (pending, {}))
        target->tellDaw();
}

}
