/*
 * Copies the group flag to the other node of the pair, after clearing it if the kind has changed.
 * The partner's answer is an unchanged value, which ends the exchange.
 */
#include "glue/rules/inputs/GroupSideEffects.h"

#include "glue/tree/Identifiers.h"

namespace Vantor
{

GroupSideEffects::GroupSideEffects (const juce::ValueTree& node, Transmitter* transmitterOrNull)
    : SideEffects (node, transmitterOrNull)
{
    check (node.hasProperty (Id::group), "GroupSideEffects attached to wrong tree");
}

void GroupSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    if (property == Id::analogRefLevel)
        setProperty (tree, Id::group, false);

    if (property == Id::analogRefLevel || property == Id::group)
        setProperty (getStereoPartner (tree), Id::group, static_cast<bool> (tree[Id::group]));
}

}
