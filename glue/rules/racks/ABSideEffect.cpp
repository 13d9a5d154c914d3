/*
 * Swaps the slots of a rack with those in a stored node beside it whenever ABStateIsA really
 * changes. The constructor remembers the initial state, valueTreePropertyChanged compares against
 * it, and exchangeSlots does the swap through copySlots. Print and monitor racks have stored nodes
 * of different types, so they switch independently under the same parent.
 */
#include "glue/rules/racks/ABSideEffect.h"

#include "glue/rules/racks/ScopedTransition.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

const juce::Identifier& getStoredType (const juce::ValueTree& rack)
{
    return rack.hasType (Id::printFx) ? Id::printABState : Id::monitorABState;
}

}

juce::ValueTree ABSideEffect::getStoredVersion (const juce::ValueTree& rack)
{
    return rack.getParent().getChildWithName (getStoredType (rack));
}

// Source and target must be different nodes, since the target is emptied first. The slots are
// copied because a node can have only one parent.
void ABSideEffect::copySlots (const juce::ValueTree& source, juce::ValueTree target)
{
    target.removeAllChildren (nullptr);

    for (const auto& child : source)
        target.appendChild (child.createCopy(), nullptr);
}

ABSideEffect::ABSideEffect (const juce::ValueTree& rack, Transmitter* transmitterOrNull)
    : SideEffects (rack, transmitterOrNull), lastIsA (rack[Id::ABStateIsA])
{
    check (rack.hasType (Id::printFx) || rack.hasType (Id::monitorFx),
           "ABSideEffect attached to tree which is not of type IDs::printFx or IDs::monitorFx");
}

void ABSideEffect::valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier& property)
{
    // Changes in the slots below arrive here too, so the state is read from the rack itself and
    // not from the changed node.
    const auto isA = static_cast<bool> (tree[Id::ABStateIsA]);

    if (property != Id::ABStateIsA || isA == lastIsA)
        return;

    lastIsA = isA;
    exchangeSlots();

    // The same exchange has ended the bypass in the control application, so it is told again.
    if (tree[Id::bypassed])
        tree.sendPropertyChangeMessage (Id::bypassed);
}

void ABSideEffect::exchangeSlots()
{
    // The mute ends with this method, so the bypass message that follows it in the caller is still
    // sent.
    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    const ScopedTransition transition (tree.getParent());

    if (const auto stored = getStoredVersion (tree); stored.isValid())
    {
        // A juce::ValueTree is a reference, so a real copy must hold the old slots before the next
        // line replaces them.
        const auto slots = tree.createCopy();
        copySlots (stored, tree);
        copySlots (slots, stored);
    }
    else
    {
        // The rack keeps its slots here, so A and B start out equal. The new node is filled before
        // it is attached.
        const juce::ValueTree abState (getStoredType (tree));
        copySlots (tree, abState);
        tree.getParent().appendChild (abState, nullptr);
    }
}

}
