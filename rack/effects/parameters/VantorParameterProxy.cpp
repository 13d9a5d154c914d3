#include "rack/effects/parameters/VantorParameterProxy.h"

#include "rack/effects/FXIdentifier.h"
#include "rack/effects/FXProcessor.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

struct EffectTarget final : ParameterProxy::Target
{
    EffectTarget (RackSubProcessorParameter& parameterToUse, std::shared_ptr<const FXProcessor> owner)
        : parameter (parameterToUse), effect (std::move (owner))
    {
    }

    float getValue() const override { return parameter.getValue(); }
    void setValue (float newValue) const override { parameter.setValue (newValue); }
    float getDefaultValue() const override { return parameter.getDefaultValue(); }
    juce::String getLabel() const override { return parameter.label; }
    int getNumSteps() const override { return parameter.getNumSteps(); }
    bool isDiscrete() const override { return parameter.isDiscrete(); }
    juce::String getText (float value, int length) const override { return parameter.getText (value, length); }
    float getValueForText (const juce::String& text) const override { return parameter.getValueForText (text); }

    juce::String getName() const override
    {
        const auto* effectName = FXIdentifier::getName (effect->getFXIdentifier());
        return "FX " + juce::String (effect->slotNumber + 1) + ": " + effectName + ": " + parameter.name;
    }

    RackSubProcessorParameter& parameter;
    const std::shared_ptr<const FXProcessor> effect;
};

}

VantorParameterProxy::~VantorParameterProxy()
{
    if (parameter != nullptr)
        parameter->proxy = nullptr;
}

void VantorParameterProxy::bind (RackSubProcessorParameter& newParameter, std::shared_ptr<const FXProcessor> effect)
{
    jassert (parameter == nullptr && newParameter.proxy == nullptr);

    parameter = &newParameter;
    parameter->proxy = this;
    target.set (std::make_unique<EffectTarget> (newParameter, std::move (effect)));
}

void VantorParameterProxy::unbind()
{
    if (parameter == nullptr)
        return;

    std::exchange (parameter, nullptr)->proxy = nullptr;
    target.set (nullptr);
}

void VantorParameterProxy::updateGesture()
{
    setHeld (parameter != nullptr && parameter->isHeld());
}

void VantorParameterProxy::reportValue()
{
    sendValueChangedMessageToListeners (getValue());
}

void VantorParameterProxy::reportEdit()
{
    sendChangeMessage();
    reportValue();
}

void VantorParameterProxy::deliverChange()
{
    if (takeChange())
        sendSynchronousChangeMessage();
    else
        dispatchPendingMessages();
}

}
