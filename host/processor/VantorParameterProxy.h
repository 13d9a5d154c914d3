#pragma once

#include "host/processor/HostedPlugin.h"
#include "host/processor/UnlockedValue.h"
#include "kit/parameters/ParameterProxy.h"

#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Mirel
{

/** A parameter of the host plug-in that can stand in for one of a hosted effect. */
class VantorParameterProxy final : public ParameterProxy
{
public:
    /** Its share in the plug-in keeps the parameter alive for as long as a thread of the DAW uses it. */
    struct Binding
    {
        HostedPlugin::Ptr plugin;
        juce::AudioProcessorParameter* parameter;
        UnlockedValue value;
        int effectType;
        int slotIndex;
    };

    using ParameterProxy::ParameterProxy;

    /** Message thread. */
    void bind (const Binding&);
    void unbind() { target.set (nullptr); }
    void setSlotIndex (int newIndex);

    juce::String getCurrentValueAsText() const override;

private:
    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (VantorParameterProxy)
};

}
