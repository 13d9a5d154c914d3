#pragma once

#include "host/processor/ParameterChangeThrottle.h"
#include "host/processor/VantorParameterProxy.h"

#include <functional>
#include <vector>

namespace Vantor::Mirel
{

class ExternalEffect;

/** The parameters of the host plug-in that stand in for those of the monitor rack's effects. Message thread. */
class ParameterProxies final : private juce::Timer
{
public:
    /** Adds them to the processor, which owns them. */
    explicit ParameterProxies (juce::AudioProcessor&);
    ~ParameterProxies() override { stopTimer(); }

    /** Gives each of the effect's parameters the first free proxy that is automatable as it is; what finds none stays
        hidden from the workstation.
    */
    void bind (ExternalEffect&);

    /** To be called before the effect is deleted. */
    void release (ExternalEffect&);

    /** Tells the workstation, a little later, of the value that the effect itself has changed. */
    void report (VantorParameterProxy& proxy) { throttle.submit (proxy); }

    /** The user holds a control in the effect's window, or lets it go. */
    void beginGesture (VantorParameterProxy& proxy) { proxy.beginChangeGesture(); }
    void endGesture (VantorParameterProxy&);

    /** The places of bound effects have changed, and so the proxies' names. */
    void announceNames();

    /** The workstation has set a value. The effect has it already. */
    std::function<void (VantorParameterProxy&)> onHostChange;

private:
    void timerCallback() override;

    juce::AudioProcessor& owner;
    std::vector<VantorParameterProxy*> proxies;
    ParameterChangeThrottle throttle;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ParameterProxies)
};

}
