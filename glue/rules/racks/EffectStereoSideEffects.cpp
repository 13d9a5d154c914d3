/*
 * Mirrors rack settings between the two inputs of a stereo pair and rebuilds the partner's racks
 * when the pair is joined or split. Changes of the racks are copied directly by
 * valueTreePropertyChanged, while those of the effect channel itself go through
 * handlePropertyChange. There, updateMixerChannel runs for either input, but rebuildPartner for
 * the even one alone, so that the two sides don't overwrite each other.
 */
#include "glue/rules/racks/EffectStereoSideEffects.h"

#include "glue/rules/racks/ScopedTransition.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

EffectStereoSideEffects::EffectStereoSideEffects (const juce::ValueTree& effectChannel, Transmitter* transmitterOrNull)
    : SideEffects (effectChannel, transmitterOrNull)
{
    check (effectChannel.hasType (Id::FX), "EffectStereoSideEffects attached to tree which is not of type IDs::FX");
}

juce::ValueTree EffectStereoSideEffects::getPartner (const juce::ValueTree& effectChannel)
{
    const auto input = effectChannel.getParent();
    // Flipping the lowest bit gives the other input of the pair: 4 and 5 lead to each other.
    const auto partnerIndex = static_cast<int> (input[Id::index]) ^ 1;
    return input.getParent().getChildWithProperty (Id::index, partnerIndex).getChildWithName (Id::FX);
}

void EffectStereoSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed())
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);

    if (changed == tree)
        return handlePropertyChange (property);

    const auto isRack = changed.hasType (Id::printFx) || changed.hasType (Id::monitorFx);
    const auto isMirrored = property == Id::inputTrim || property == Id::outputTrim || property == Id::bypassed;

    // The copy goes to the rack of the same type, from whichever input has changed. Separate
    // inputs keep their own trims and bypass.
    if (isRack && isMirrored && tree[Id::isStereo])
        setProperty (getPartner (tree).getChildWithName (changed.getType()), property, changed[property]);
}

void EffectStereoSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    const auto input = tree.getParent();

    // Without this test a missing index would read as 0, and the channel would be taken for the
    // leader of the first pair.
    if (! input.hasProperty (Id::index))
        return;

    if (property == Id::inTransition && tree[Id::isStereo])
    {
        // The partner follows into and out of the transition, so rules that wait for its end do so
        // on both sides.
        setProperty (getPartner (tree), Id::inTransition, static_cast<bool> (tree[Id::inTransition]));
    }
    else if (property == Id::isStereo)
    {
        updateMixerChannel();

        const auto leads = static_cast<int> (input[Id::index]) % 2 == 0;

        // A fixed print rack on the leader leaves both of the partner's racks as they are.
        if (leads && ! tree.getChildWithName (Id::printFx)[Id::fixed])
            rebuildPartner();
    }
}

void EffectStereoSideEffects::updateMixerChannel()
{
    const auto input = tree.getParent();
    // The way up from the input is its list of inputs and then the device, which also holds the
    // mixers.
    const auto mixers = input.getParent().getParent().getChildWithName (Id::mixers);
    const auto channels = mixers.getChildWithName (Id::mixer0).getChildWithName (Id::channels);

    setProperty (channels.getChildWithProperty (Id::index, static_cast<int> (input[Id::index])),
                 Id::isStereo,
                 static_cast<bool> (tree[Id::isStereo]));
}

// Expects isStereo to have its new value already: true leaves the partner's racks empty, false
// fills them with copies.
void EffectStereoSideEffects::rebuildPartner()
{
    const auto partner = getPartner (tree);
    const ScopedTransition transition (partner);

    // The racks are emptied before any property is copied. If a copied ABStateIsA makes the
    // partner exchange its slots, its old ones are then not stored as the other version.
    for (const auto& type : { Id::printFx, Id::monitorFx })
        partner.getChildWithName (type).removeAllChildren (nullptr);

    for (const auto& type : { Id::printFx, Id::monitorFx })
    {
        const auto source = tree.getChildWithName (type);
        auto target = partner.getChildWithName (type);

        if (! source.isValid() || ! target.isValid())
            continue;

        // Runs backwards because removing a property moves the later ones down. With the next
        // loop, the target ends up with the same set of properties as the source.
        for (int i = target.getNumProperties(); --i >= 0;)
            if (! source.hasProperty (target.getPropertyName (i)))
                target.removeProperty (target.getPropertyName (i), nullptr);

        for (int i = 0; i < source.getNumProperties(); ++i)
            setProperty (target, source.getPropertyName (i), source[source.getPropertyName (i)]);

        target.removeAllChildren (nullptr); // a change from A to B has brought stored slots back

        // The pair has just been split, so the partner starts with what was heard on both inputs.
        if (! tree[Id::isStereo])
            for (const auto& slot : source)
                target.appendChild (slot.createCopy(), nullptr);
    }
}

}
