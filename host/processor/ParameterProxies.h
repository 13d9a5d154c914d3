#pragma once

#include "host/processor/ParameterChangeThrottle.h"
#include "host/processor/ProxyAssignment.h"
#include "host/processor/VantorParameterProxy.h"

#include <functional>
#include <memory>
#include <vector>

namespace Vantor::Mirel
{

class ExternalEffect;
struct ParameterMapping;

/** The parameters of the host plug-in that stand in for those of the monitor rack's effects. Message thread. */
class ParameterProxies final : private juce::Timer
{
public:
    /** Adds them to the processor, which owns them. */
    explicit ParameterProxies (juce::AudioProcessor&);
    ~ParameterProxies() override { stopTimer(); }

    using Effects = std::vector<std::unique_ptr<ExternalEffect>>;

    /** Gives each of the effect's parameters the proxy that the project had for it, or the first free one that is automatable
        as it is; what finds none stays hidden from the workstation.
    */
    void bind (ExternalEffect&);

    /** To be called before the effect is deleted. */
    void release (ExternalEffect&);

    /** What a project has to hold: the proxies of these effects, and of those that have still to come. */
    std::vector<ProxyAssignment> getAssignments (const Effects&) const;

    /** A project has been recalled. It may not know its assignments. */
    void recall (std::vector<ProxyAssignment>, const Effects&);

    /** Tells the workstation, a little later, of the value that the effect itself has changed. */
    void report (VantorParameterProxy& proxy) { throttle.submit (proxy); }

    /** The user holds a control in the effect's window, or lets it go. Either can be told more than once. */
    void beginGesture (VantorParameterProxy& proxy) { proxy.setHeld (true); }
    void endGesture (VantorParameterProxy&);

    /** The places of bound effects have changed, and so the proxies' names. */
    void announceNames();

    /** The workstation has set a value. The effect has it already. */
    std::function<void (VantorParameterProxy&)> onHostChange;

private:
    void timerCallback() override;

    void bindAll (ExternalEffect&);
    void releaseAll (ExternalEffect&);
    VantorParameterProxy* findFree (const ParameterMapping&, const std::function<bool (int proxyIndex)>& isWanted) const;

    juce::AudioProcessor& owner;
    std::vector<VantorParameterProxy*> proxies;
    std::vector<ProxyAssignment> expected; // of effects that the project has, and that are not loaded yet
    ParameterChangeThrottle throttle;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ParameterProxies)
};

}
