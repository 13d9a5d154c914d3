#include "host/processor/VantorParameterProxy.h"

#include "host/processor/FxCatalogue.h"

#include <utility>

namespace Vantor::Mirel
{

VantorParameterProxy::VantorParameterProxy (const juce::String& parameterId, const juce::String& parameterName, bool isAutomatable)
    : AudioProcessorParameterWithID (parameterId, parameterName, juce::AudioProcessorParameterWithIDAttributes().withAutomatable (isAutomatable))
{
}

void VantorParameterProxy::setSlotIndex (int newIndex)
{
    if (! isBound())
        return;

    auto moved = *binding.get();
    moved.slotIndex = newIndex;
    bind (moved);
}

void VantorParameterProxy::setHeld (bool shouldBeHeld)
{
    if (std::exchange (held, shouldBeHeld) == shouldBeHeld)
        return;

    if (shouldBeHeld)
        beginChangeGesture();
    else
        endChangeGesture();
}

float VantorParameterProxy::getValue() const
{
    const auto effect = binding.read();
    return effect ? effect->value.get() : value.load();
}

void VantorParameterProxy::setValue (float newValue)
{
    if (const auto effect = binding.read())
        effect->value.set (newValue);
    else
        value = newValue;

    changed = true;
}

float VantorParameterProxy::getDefaultValue() const
{
    const auto effect = binding.read();
    return effect ? effect->parameter->getDefaultValue() : 0.0f;
}

juce::String VantorParameterProxy::getName (int maximumLength) const
{
    const auto effect = binding.read();

    if (! effect)
        return name.substring (0, maximumLength);

    const auto* entry = FxCatalogue::find (effect->effectType);
    const juce::String effectName (entry != nullptr ? entry->shortName : "");

    return ("Monitor FX " + juce::String (effect->slotIndex + 1) + ": " + effectName + ": " + effect->parameter->getName (64))
        .substring (0, maximumLength);
}

juce::String VantorParameterProxy::getLabel() const
{
    const auto effect = binding.read();
    return effect ? effect->parameter->getLabel() : juce::String();
}

int VantorParameterProxy::getNumSteps() const
{
    const auto effect = binding.read();
    return effect ? effect->parameter->getNumSteps() : AudioProcessorParameterWithID::getNumSteps();
}

bool VantorParameterProxy::isDiscrete() const
{
    const auto effect = binding.read();
    return effect && effect->parameter->isDiscrete();
}

juce::String VantorParameterProxy::getText (float valueToShow, int) const
{
    // Hosted plug-ins can only tell the text of the value that they have.
    const auto effect = binding.read();
    return effect ? effect->parameter->getCurrentValueAsText() : juce::String (valueToShow);
}

float VantorParameterProxy::getValueForText (const juce::String& text) const
{
    const auto effect = binding.read();
    return effect ? effect->parameter->getValueForText (text) : text.getFloatValue();
}

juce::String VantorParameterProxy::getCurrentValueAsText() const
{
    const auto effect = binding.read();
    return effect ? effect->parameter->getCurrentValueAsText() : juce::String();
}

}
