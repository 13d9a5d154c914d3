/*
 * Mirrors the bypass between a slot and a parameter of its effect, in whichever direction the
 * change came. A node counts as a slot if it has a pluginType, so the bypass of a node without one
 * is left alone.
 */
#include "glue/rules/racks/EQBypassSideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

void EQBypassSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);

    if (property != Id::bypassed)
    {
        // A parameter lies two levels below its slot, inside the "parameters" node.
        const auto slot = changed.getParent().getParent();

        // A value other than 0 counts as bypassed.
        if ((changed.hasType (Id::PowerOn) || changed.hasType (Id::Bypass)) && slot.hasProperty (Id::pluginType))
            setProperty (slot, Id::bypassed, static_cast<bool> (changed[Id::value]));
    }
    else if (changed.hasProperty (Id::pluginType))
    {
        const auto parameters = changed.getChildWithName (Id::parameters);
        const auto powerOn = parameters.getChildWithName (Id::PowerOn);

        // Despite its name, "PowerOn" is 1 while the slot is bypassed.
        setProperty (powerOn.isValid() ? powerOn : parameters.getChildWithName (Id::Bypass),
                     Id::value,
                     changed[Id::bypassed] ? 1.0 : 0.0);
    }
}

}
