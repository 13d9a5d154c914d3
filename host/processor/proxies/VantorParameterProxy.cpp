#include "host/processor/proxies/VantorParameterProxy.h"

#include "host/processor/FxCatalogue.h"

#include <cmath>
#include <memory>

namespace Vantor::Mirel
{

namespace
{

/** The largest error of converting a value into an effect's own unit and back. */
constexpr float roundingError = 1.0e-5f;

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

    /** A hosted plug-in can only give the text of its current value. */
    juce::String getText (float, int) const override { return parameter.getCurrentValueAsText(); }

    juce::String getName() const override
    {
        const auto* entry = FxCatalogue::find (binding.effectType);
        const juce::String effectName (entry != nullptr ? entry->shortName : "");

        return getPlace() + effectName + ": " + parameter.getName (64);
    }

    juce::String getShortName() const override { return getPlace() + parameter.getName (64); }
    juce::String getPlace() const { return "Monitor FX " + juce::String (binding.slotIndex + 1) + ": "; }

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

bool VantorParameterProxy::hasNewsForDaw() const
{
    // A value that the DAW sets meanwhile must not be reported back to it.
    const auto before = known.load().value;
    const auto value = getValue();
    return std::abs (value - before) > roundingError && numSetting == 0 && known.load().value == before;
}

void VantorParameterProxy::tellDaw()
{
    const auto value = getValue();
    noteKnown (value);
    sendValueChangedMessageToListeners (value);
}

/** Records the value that the DAW knows, unless a wait has begun meanwhile. */
void VantorParameterProxy::noteKnown (float value) noexcept
{
    auto present = known.load();

    while (present.wait == Wait::none && ! known.compare_exchange_weak (present, { .value = value }))
        continue;
}

void VantorParameterProxy::beginWait (float savedValue, bool isNewValue) noexcept
{
    known = { .value = savedValue, .wait = isNewValue ? Wait::withNewValue : Wait::withSavedValue };
}

void VantorParameterProxy::endWait (Handover handover)
{
    for (auto present = known.load(); present.wait != Wait::none;)
    {
        auto value = present.value;

        if (handover == Handover::anyValue || (handover == Handover::newValue && present.wait == Wait::withNewValue))
        {
            ParameterProxy::setValue (value);
            value = ParameterProxy::getValue();
        }

        if (known.compare_exchange_strong (present, { .value = value }))
            return;
    }
}

float VantorParameterProxy::getValue() const
{
    const auto present = known.load();
    const auto bound = target.read();
    return bound && present.wait == Wait::none ? bound->getValue() : present.value;
}

void VantorParameterProxy::setValue (float newValue)
{
    if (! std::isfinite (newValue))
        return;

    for (auto present = known.load(); present.wait != Wait::none;)
        if (known.compare_exchange_weak (present, { .value = newValue, .wait = Wait::withNewValue }))
            return;

    // The effect may round the value to a step, which must not be reported as a change.
    ++numSetting;
    ParameterProxy::setValue (newValue);
    noteKnown (ParameterProxy::getValue());
    --numSetting;
}

juce::String VantorParameterProxy::getCurrentValueAsText() const
{
    const auto bound = target.read();
    return bound ? bound->getText (0.0f, 0) : juce::String();
}

}
