/*
 * Starts a timer when identify turns true and sets the property back to false when the time is up;
 * an earlier reset stops the timer.
 */
#include "glue/rules/IdentifySideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

IdentifySideEffects::IdentifySideEffects (const juce::ValueTree& device, Transmitter* transmitterOrNull)
    : SideEffects (device, transmitterOrNull)
{
    check (device.hasProperty (Id::identify), "IdentifySideEffects attached to wrong tree");
}

void IdentifySideEffects::handlePropertyChange (const juce::Identifier& property)
{
    if (property != Id::identify)
        return;

    if (tree[Id::identify])
        startTimer (3000);
    else
        stopTimer();
}

void IdentifySideEffects::timerCallback()
{
    // A JUCE timer repeats until it is stopped, so this makes it fire once.
    stopTimer();

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    setProperty (tree, Id::identify, false);
}

}
