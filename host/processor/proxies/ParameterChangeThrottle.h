#pragma once

#include "host/processor/proxies/VantorParameterProxy.h"

#include <juce_events/juce_events.h>

#include <set>

namespace Vantor::Mirel
{

/** Reports changes that come from inside an effect to the workstation, not more often than it can digest: at each tick the
    value that every changed parameter has then. Message thread.
*/
class ParameterChangeThrottle final : private juce::Timer
{
public:
    ~ParameterChangeThrottle() override { stopTimer(); }

    void submit (VantorParameterProxy& target);

    /** Reports now what waits for this parameter. */
    void flush (VantorParameterProxy& target);

    /** Drops what waits for this parameter. */
    void forget (VantorParameterProxy& target) { pending.erase (&target); }

private:
    void timerCallback() override;

    std::set<VantorParameterProxy*> pending;
};

}
