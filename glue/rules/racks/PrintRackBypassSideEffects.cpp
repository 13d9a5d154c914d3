/*
 * Passes a changed bypass flag on between a print rack and its slots, with the write made under a
 * side-effects mute.
 */
#include "glue/rules/racks/PrintRackBypassSideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

PrintRackBypassSideEffects::PrintRackBypassSideEffects (const juce::ValueTree& rack, Transmitter* transmitterOrNull)
    : SideEffects (rack, transmitterOrNull)
{
    check (rack.hasProperty (Id::bypassed), "PrintRackBypassSideEffects attached to wrong tree");
}

void PrintRackBypassSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed() || property != Id::bypassed)
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    // A change on the rack goes down to its fx0 slot; a change on a slot goes up to the rack.
    const auto follower = changed.hasType (Id::printFx) ? changed.getChildWithName (Id::fx0) : changed.getParent();
    setProperty (follower, Id::bypassed, static_cast<bool> (changed[Id::bypassed]));
}

}
