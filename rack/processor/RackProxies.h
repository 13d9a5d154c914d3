#pragma once

#include "kit/state/Encodable.h"
#include "rack/effects/parameters/VantorParameterProxy.h"
#include "rack/processor/EffectSlots.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

/** The 128 parameters through which the DAW sees those of the effects. RackProcessor owns it. Message thread. */
class RackProxies
{
public:
    /** Adds the proxies to the processor, which owns them. The listener gets their change messages. */
    RackProxies (juce::AudioProcessor&, juce::ChangeListener&);
    ~RackProxies();

    /** An effect without proxies. The numbers are its entry in the result of writeAssignments, if there is one. */
    struct Request
    {
        std::shared_ptr<FXProcessor> effect;
        const EncodableArray* numbers = nullptr;
    };

    /** Binds each parameter that is not private to the proxy that it had, if that is free, or else to the first free
        one. The DAW doesn't see a parameter for which no proxy is left.
    */
    void bind (const std::vector<Request>&);
    static void unbind (const FXProcessor&);

    /** Binds parameters for which no proxy was left to those that are free now, and tells the DAW their values. */
    void bindLeftOver (const EffectSlots::List&);

    /** Tells the DAW the values of the effect's proxies. */
    static void reportValues (const FXProcessor&);

    /** Returns an array for each effect. It contains the number of each parameter's proxy, or -1 if there is none, and
        leaves out private parameters.
    */
    std::unique_ptr<EncodableArray> writeAssignments (const EffectSlots::List&) const;

    /** Tells the DAW which gestures have begun or ended because their proxy was bound or unbound. */
    void updateGestures();

    /** Calls the listener now for all proxies whose value has changed. */
    void deliverChanges();

private:
    struct UnboundParameter
    {
        RackSubProcessorParameter* parameter;
        std::shared_ptr<FXProcessor> effect;
    };

    void bindToFreeProxies (const std::vector<UnboundParameter>&);

    std::vector<VantorParameterProxy*> proxies;

    JUCE_DECLARE_NON_COPYABLE (RackProxies)
};

}
