/*
 * Answers the DAW's calls by forwarding them to the bound target, or with simple stand-alone
 * behaviour while there is none. Each function reads the target once and keeps the result until it
 * returns, so the check and the call concern the same target even if the binding changes
 * meanwhile. The unbound value is kept separately and is not copied to a target here.
 */
#include "kit/parameters/ParameterProxy.h"

#include <utility>

namespace Vantor
{

ParameterProxy::ParameterProxy (const juce::String& parameterId, const juce::String& parameterName, bool isAutomatable)
    : AudioProcessorParameterWithID (parameterId,
                                     parameterName,
                                     juce::AudioProcessorParameterWithIDAttributes().withAutomatable (isAutomatable))
{
}

void ParameterProxy::setHeld (bool shouldBeHeld)
{
    // Gestures have to come in pairs, so a repeated state must not begin or end one again.
    if (std::exchange (held, shouldBeHeld) == shouldBeHeld)
        return;

    if (shouldBeHeld)
        beginChangeGesture();
    else
        endChangeGesture();
}

float ParameterProxy::getValue() const
{
    const auto bound = target.read();
    return bound ? bound->getValue() : unboundValue.load();
}

void ParameterProxy::setValue (float newValue)
{
    if (const auto bound = target.read())
        bound->setValue (newValue);
    else
        unboundValue = newValue;

    // The flag is raised after the value is stored, so whoever takes the change finds the new
    // value. It is raised for bound and unbound proxies alike.
    changed = true;
}

float ParameterProxy::getDefaultValue() const
{
    const auto bound = target.read();
    return bound ? bound->getDefaultValue() : 0.0f;
}

juce::String ParameterProxy::getName (int maximumLength) const
{
    const auto bound = target.read();
    const auto wholeName = bound ? bound->getName() : name;
    // With room for 8 characters, a bound "Low Frequency" gives way to the target's short name,
    // which is itself cut to 8 if need be. The unbound name is simply cut.
    return (bound && wholeName.length() > maximumLength ? bound->getShortName() : wholeName).substring (0, maximumLength);
}

juce::String ParameterProxy::getLabel() const
{
    const auto bound = target.read();
    return bound ? bound->getLabel() : juce::String();
}

int ParameterProxy::getNumSteps() const
{
    const auto bound = target.read();
    return bound ? bound->getNumSteps() : AudioProcessorParameterWithID::getNumSteps();
}

bool ParameterProxy::isDiscrete() const
{
    const auto bound = target.read();
    return bound && bound->isDiscrete();
}

juce::String ParameterProxy::getText (float value, int maximumLength) const
{
    if (const auto bound = target.read())
        return bound->getText (value, maximumLength);

    // Unbound, the text is the bare number from 0 to 1, which getValueForText reads back. A length
    // of 0 or less means no limit here.
    const juce::String text (value);
    return maximumLength > 0 ? text.substring (0, maximumLength) : text;
}

float ParameterProxy::getValueForText (const juce::String& text) const
{
    const auto bound = target.read();
    return bound ? bound->getValueForText (text) : text.getFloatValue();
}

}
