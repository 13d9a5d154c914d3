#include "host/processor/EffectTreeListener.h"

#include "glue/tree/Identifiers.h"
#include "host/processor/ExternalEffect.h"

namespace Vantor::Mirel
{

void EffectTreeListener::attach (const juce::ValueTree& newParameters)
{
    parameters = newParameters;
    registration.reset (parameters.isValid() ? new PriorityListenerRegistration (*this, parameters) : nullptr);
}

void EffectTreeListener::follow (const juce::ValueTree& newParameters)
{
    if (parameters.isValid() && parameters.getRoot() != newParameters.getRoot())
        attach (newParameters);
}

void EffectTreeListener::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    if (property == Id::value && tree.getParent() == parameters)
        effect.setParameterById (tree.getType(), tree[property]);
}

}
