/*
 * Sends solo and soloSafe to the other mixers before the base class mirrors them to the stereo
 * partner, and centres the pan in stereo and mono alike. "master" nodes are skipped.
 */
#include "glue/rules/mixers/PLX4RMixerSideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

void PLX4RMixerSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    if (tree.hasType (Id::master))
        return;

    if (property == Id::solo || property == Id::soloSafe)
        copyToOtherMixers (property, tree[property]);

    MixerSideEffects::handlePropertyChange (property);
}

void PLX4RMixerSideEffects::updatePan (bool)
{
    setProperty (tree, Id::pan, 0.5);
    setProperty (getStereoPartner (tree), Id::pan, 0.5);
}

}
