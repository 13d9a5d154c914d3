/*
 * Clears the mute on the node whose format has changed, unless rules are suppressed; a removed
 * format also reads as 0.
 */
#include "glue/rules/outputs/SkarnFixedOutputSideEffect.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

void SkarnFixedOutputSideEffect::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (! isSuppressed() && property == Id::mainOutputFormat && static_cast<int> (changed[property]) == 0)
        setProperty (changed, Id::mute, false);
}

}
