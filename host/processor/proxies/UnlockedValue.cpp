#include "host/processor/proxies/UnlockedValue.h"

#include <pluginterfaces/vst2.x/aeffect.h>

namespace Vantor::Mirel
{

UnlockedValue::UnlockedValue (const juce::AudioPluginInstance& plugin, juce::AudioProcessorParameter& parameterToUse) : parameter (parameterToUse)
{
    struct Visitor : juce::ExtensionsVisitor
    {
        void visitVSTClient (const VSTClient& client) override { vst = client.getAEffectPtr(); }

        AEffect* vst = nullptr;
    };

    Visitor visitor;
    plugin.getExtensions (visitor);
    vst = visitor.vst;
}

float UnlockedValue::get() const
{
    return vst != nullptr ? vst->getParameter (vst, parameter.getParameterIndex()) : parameter.getValue();
}

void UnlockedValue::set (float newValue) const
{
    if (vst != nullptr)
        vst->setParameter (vst, parameter.getParameterIndex(), newValue);
    else
        parameter.setValue (newValue);
}

}
