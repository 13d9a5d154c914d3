/*
 * Swaps the children of a rack with those of a sibling node that holds the other state, whenever
 * ABStateIsA really flips. The remembered flag filters out unrelated and repeated notifications.
 * On the first flip there is no sibling yet, so one is made from copies and the rack keeps its
 * slots, which both states then share as their starting point.
 */
#include "glue/rules/ABSideEffect.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

namespace
{

void replaceChildren (juce::ValueTree target, const juce::ValueTree& source)
{
    // Copies are appended because a tree node can have only one parent; the source keeps its own
    // children.
    target.removeAllChildren (nullptr);

    for (const auto& child : source)
        target.appendChild (child.createCopy(), nullptr);
}

}

ABSideEffect::ABSideEffect (const juce::ValueTree& rack, Transmitter* transmitterOrNull)
    : SideEffects (rack, transmitterOrNull), lastIsA (rack[Id::ABStateIsA])
{
    check (rack.hasType (Id::printFx) || rack.hasType (Id::monitorFx),
           "ABSideEffect attached to tree which is not of type IDs::printFx or IDs::monitorFx");
}

void ABSideEffect::valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier& property)
{
    const auto isA = static_cast<bool> (tree[Id::ABStateIsA]);

    if (property != Id::ABStateIsA || isA == lastIsA)
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    lastIsA = isA;

    const auto& type = tree.hasType (Id::printFx) ? Id::printABState : Id::monitorABState;

    if (auto stored = tree.getParent().getChildWithName (type); stored.isValid())
        return exchangeSlots (stored);

    juce::ValueTree abState (type);
    replaceChildren (abState, tree);
    tree.getParent().appendChild (abState, nullptr);
}

void ABSideEffect::exchangeSlots (juce::ValueTree abState)
{
    const auto announceTransition = [this] (bool isInTransition) {
        if (tree.hasProperty (Id::inTransition))
            setProperty (tree, Id::inTransition, isInTransition);
    };

    announceTransition (true);
    // The snapshot has to come first: the next line empties the rack, and its old slots would be
    // lost.
    const auto slots = tree.createCopy();
    replaceChildren (tree, abState);
    replaceChildren (abState, slots);
    announceTransition (false);
}

}
