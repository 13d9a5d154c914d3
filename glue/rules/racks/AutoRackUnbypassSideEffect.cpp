/*
 * Watches an effect channel for added nodes and clears the bypass of a rack that was empty until
 * then.
 */
#include "glue/rules/racks/AutoRackUnbypassSideEffect.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

AutoRackUnbypassSideEffect::AutoRackUnbypassSideEffect (const juce::ValueTree& effectChannel, Transmitter* transmitterOrNull)
    : SideEffects (effectChannel, transmitterOrNull)
{
    check (effectChannel.hasType (Id::FX), "AutoRackUnbypassSideEffect attached to tree which is not of type IDs::FX");
}

void AutoRackUnbypassSideEffect::valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree&)
{
    // Slots that are put in during a transition must not change the bypass.
    if (isSuppressed() || tree[Id::inTransition])
        return;

    const auto isRack = parent.hasType (Id::printFx) || parent.hasType (Id::monitorFx);

    // The new child is already counted, so 1 means that the rack was empty before.
    if (isRack && parent[Id::bypassed] && parent.getNumChildren() == 1)
        setProperty (parent, Id::bypassed, false);
}

}
