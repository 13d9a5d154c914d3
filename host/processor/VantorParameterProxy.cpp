#include "host/processor/VantorParameterProxy.h"

#include "host/processor/FxCatalogue.h"

#include <memory>

namespace Vantor::Mirel
{

namespace
{

struct HostedTarget final : ParameterProxy::Target
{
    explicit HostedTarget (const VantorParameterProxy::Binding& bindingToUse) : binding (bindingToUse) {}

    float getValue() const override { return binding.value.get(); }
    void setValue (float newValue) const override { binding.value.set (newValue); }
    float getDefaultValue() const override { return parameter.getDefaultValue(); }
    juce::String getLabel() const override { return parameter.getLabel(); }
    int getNumSteps() const override { return parameter.getNumSteps(); }
    bool isDiscrete() const override { return parameter.isDiscrete(); }
    float getValueForText (const juce::String& text) const override { return parameter.getValueForText (text); }

    /** Hosted plug-ins can only tell the text of the value that they have. */
    juce::String getText (float, int) const override { return parameter.getCurrentValueAsText(); }

    juce::String getName() const override
    {
        const auto* entry = FxCatalogue::find (binding.effectType);
        const juce::String effectName (entry != nullptr ? entry->shortName : "");

        return "Monitor FX " + juce::String (binding.slotIndex + 1) + ": " + effectName + ": " + parameter.getName (64);
    }

    const VantorParameterProxy::Binding binding;
    const juce::AudioProcessorParameter& parameter = *binding.parameter;
};

}

void VantorParameterProxy::bind (const Binding& binding)
{
    target.set (std::make_unique<HostedTarget> (binding));
}

void VantorParameterProxy::setSlotIndex (int newIndex)
{
    if (! isBound())
        return;

    auto moved = static_cast<const HostedTarget*> (target.get())->binding;
    moved.slotIndex = newIndex;
    bind (moved);
}

juce::String VantorParameterProxy::getCurrentValueAsText() const
{
    const auto bound = target.read();
    return bound ? bound->getText (0.0f, 0) : juce::String();
}

}
