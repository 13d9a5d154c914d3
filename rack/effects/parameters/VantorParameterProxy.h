#pragma once

#include "kit/parameters/ParameterProxy.h"

#include <juce_events/juce_events.h>

#include <memory>

namespace Vantor::Rack
{

class FXProcessor;
class RackSubProcessorParameter;

/** A parameter of the rack through which the DAW sees a parameter of an effect. It sends a change message after each
    change, by the DAW or in the window. What it adds to its base is for the message thread.
*/
class VantorParameterProxy final : public ParameterProxy,
                                   public juce::ChangeBroadcaster
{
public:
    using ParameterProxy::ParameterProxy;
    ~VantorParameterProxy() override;

    /** Neither may be bound yet. The proxy keeps the effect alive for as long as a call of the DAW can be inside it. */
    void bind (RackSubProcessorParameter&, std::shared_ptr<const FXProcessor> effect);

    /** A gesture that is in progress goes on until updateGesture. */
    void unbind();

    /** Tells the DAW about the begin or end of a gesture that binding or unbinding has brought. */
    void updateGesture();

    /** Tells the DAW the value, without a gesture. */
    void reportValue();

    /** Tells the DAW the value after an edit in the window, and posts a change message. */
    void reportEdit();

    /** Calls the listeners now if they don't know of the last change yet. */
    void deliverChange();

private:
    RackSubProcessorParameter* parameter = nullptr;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}
