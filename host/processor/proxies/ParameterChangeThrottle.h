#pragma once

#include "host/processor/proxies/VantorParameterProxy.h"

#include <juce_events/juce_events.h>

#include <set>

namespace Vantor::Mirel
{

/** Limits how often an effect's own parameter changes are reported to the DAW: each timer tick reports the current value
    of every changed parameter. Message thread.
*/
class ParameterChangeThrottle final : private juce::Timer
{
public:
    ~ParameterChangeThrottle() override { stopTimer(); }

    void submit (VantorParameterProxy& target);

    /** Reports this parameter's pending change now. */
    void flush (VantorParameterProxy& target);

    /** Drops this parameter's pending change. */
    void forget (VantorParameterProxy& target) { pending.erase (&target); }

private:
    void timerCallback() override;

    std::set<VantorParameterProxy*> pending;
};

}
