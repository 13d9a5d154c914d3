/*
 * Limits an input's gain to its preamp's range and moves a grouped partner along with it. Each
 * change updates the cached preamp first; changes of group, model, kind or pad then check range
 * and group again, while a gain change is clipped and passed on. The offset is measured when a
 * group begins and used until it ends.
 */
#include "glue/rules/inputs/PreampSideEffects.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

PreampSideEffects::PreampSideEffects (const juce::ValueTree& input, Transmitter* transmitterOrNull)
    : SideEffects (input, transmitterOrNull), preamp (input)
{
    check (input.getParent().hasType (Id::hwin), "PreampSideEffects attached to wrong tree");
    PreampSideEffects::initialise();
}

void PreampSideEffects::initialise()
{
    preamp.refreshInputKind();
    gainRange = preamp.getDisplayRange();
    isGrouped = tree[Id::group];

    if (isGrouped)
        groupGainOffset = preamp.createPartner().getGain() - preamp.getGain();
}

void PreampSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed())
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
    preamp.valueTreePropertyChanged (changed, property);

    // An input without microphone settings gives an invalid node here, which setProperty ignores.
    if (property == Id::analogRefLevel)
        setProperty (changed.getChildWithName (Id::micSettings), Id::phantom, false);

    if (property == Id::group || property == Id::preampModel || property == Id::analogRefLevel || property == Id::pad)
        recheckGroup (property == Id::group);
    else if (property == Id::gain && changed == preamp.getModel())
        handleGainChange();
}

void PreampSideEffects::handleGainChange()
{
    const auto gain = preamp.getGain();
    const auto allowed = gainRange.clipValue (gain);

    if (gain != allowed)
        return preamp.setGain (allowed); // calls this rule again

    // The partner may answer with its own limit; that is not passed on to it again.
    if (! isGrouped || isMovingPartner)
        return;

    const juce::ScopedValueSetter<bool> moving (isMovingPartner, true);
    auto partner = preamp.createPartner();
    // With 20 here and 25 at the partner the offset is 5, so a move to 30 takes the partner to 35.
    const auto target = gain + groupGainOffset;

    if (target != partner.getGain())
        partner.setGain (target);
}

void PreampSideEffects::recheckGroup (bool isGroupChange)
{
    gainRange = preamp.getDisplayRange();

    if (! tree[Id::group])
    {
        isGrouped = false;
        return;
    }

    const auto partner = preamp.createPartner();

    if (! isPreampInputKind (partner.getKind()))
        return;

    // A new group accepts the gains as they are and only records their distance.
    if (isGroupChange)
    {
        groupGainOffset = partner.getGain() - preamp.getGain();
        isGrouped = true;
        return;
    }

    // After a change of range this input adapts to the partner: with the partner at 35 and an
    // offset of 5 it must reach 30. If the new range ends at 28 it cannot, and the group is
    // dissolved.
    const auto gain = partner.getGain() - groupGainOffset;
    isGrouped = gainRange.getStart() <= gain && gain <= gainRange.getEnd();

    if (isGrouped)
        preamp.setGain (gain);
    else
        setProperty (tree, Id::group, false);
}

}
