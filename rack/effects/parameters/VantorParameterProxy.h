#pragma once

#include "kit/parameters/ParameterProxy.h"

#include <juce_events/juce_events.h>

#include <memory>

namespace Vantor::Rack
{

class FXProcessor;
class RackSubProcessorParameter;

/** A parameter of the rack that can stand in for one of an effect. It sends a change message after each value that
    passes it, from the DAW or from the window. What it adds to its base is for the message thread.
*/
class VantorParameterProxy final : public ParameterProxy,
                                   public juce::ChangeBroadcaster
{
public:
    using ParameterProxy::ParameterProxy;
    ~VantorParameterProxy() override;

    /** Both must be free. The effect stays alive for as long as a call of the DAW can be inside it. */
    void bind (RackSubProcessorParameter&, std::shared_ptr<const FXProcessor> effect);

    /** Ends a gesture first: the DAW would wait for it for ever. */
    void unbind();

    /** Tells the DAW the value, without a gesture. */
    void reportValue();

    /** The same after an edit of the parameter, with the change message. */
    void reportEdit();

    /** Calls the listeners now if a change message is posted, or due since the DAW has set a value. */
    void deliverChange();

private:
    RackSubProcessorParameter* parameter = nullptr;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}
