#include "host/processor/chain/EffectTreeListener.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/chain/ExternalEffect.h"

namespace Vantor::Mirel
{

void EffectTreeListener::attach (const juce::ValueTree& newParameters)
{
    parameters = newParameters;
    registration.reset (parameters.isValid() ? new PriorityListenerRegistration (*this, parameters) : nullptr);
}

void EffectTreeListener::write (juce::ValueTree parameter, float value)
{
    const juce::ScopedValueSetter<float> isWriting (writtenValue, value);
    parameter.setProperty (Id::value, static_cast<double> (value), nullptr);
}

void EffectTreeListener::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    const float value = tree[property];

    if (property == Id::value && tree.hasProperty (property) && tree.getParent() == parameters && value != writtenValue)
        effect.setParameterById (tree.getType(), value);
}

}
