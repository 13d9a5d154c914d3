#pragma once

#include "kit/state/Encodable.h"
#include "rack/effects/parameters/VantorParameterProxy.h"
#include "rack/processor/EffectSlots.h"

#include <memory>
#include <vector>

namespace Vantor::Rack
{

/** The 128 parameters of the rack that stand in for those of its effects. Message thread. */
class RackProxies
{
public:
    /** Adds them to the processor, which owns them. The listener hears each of them. */
    RackProxies (juce::AudioProcessor&, juce::ChangeListener&);
    ~RackProxies();

    /** An effect that has no proxies yet, and its entry of what writeAssignments made, if that is known. */
    struct Request
    {
        std::shared_ptr<FXProcessor> effect;
        const EncodableArray* numbers = nullptr;
    };

    /** Gives each parameter that is not private the proxy that it had, if that is free, or else the first free one.
        One that finds none is left over: the DAW doesn't see it.
    */
    void bind (const std::vector<Request>&);
    static void unbind (const FXProcessor&);

    /** Gives the free proxies to the parameters that were left over, and tells the DAW their values. */
    void bindLeftOver (const EffectSlots::List&);

    /** Tells the DAW what the effect's proxies hold. */
    static void reportValues (const FXProcessor&);

    /** An array for each effect: the number of the proxy of each parameter that is not private, -1 for none. */
    std::unique_ptr<EncodableArray> writeAssignments (const EffectSlots::List&) const;

    /** Lets the listener hear now of the values that have passed a proxy. */
    void deliverChanges();

private:
    struct Seeker
    {
        RackSubProcessorParameter* parameter;
        std::shared_ptr<FXProcessor> effect;
    };

    void bindToFree (const std::vector<Seeker>&);

    std::vector<VantorParameterProxy*> proxies;

    JUCE_DECLARE_NON_COPYABLE (RackProxies)
};

}
