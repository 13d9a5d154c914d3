/*
 * Mirrors a mixer channel's settings to its stereo partner and spreads a change of stereo state to
 * the other mixers, the feeding input, its group and the pan. Writes to other nodes can set off
 * the rules there, which write the same values back; as setProperty ignores unchanged values, the
 * exchange ends.
 */
#include "glue/rules/mixers/MixerSideEffects.h"

#include "glue/device/InputKinds.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

MixerSideEffects::MixerSideEffects (const juce::ValueTree& channel, Transmitter* transmitterOrNull)
    : SideEffects (channel, transmitterOrNull), mixerIndex (channel.getParent().getParent()[Id::index])
{
    MixerSideEffects::initialise();
}

// The input is the child of "hwin" whose mixerChannel equals this channel's index. If none feeds
// the channel, the node is invalid and writes to it do nothing.
void MixerSideEffects::initialise()
{
    const auto index = static_cast<int> (tree[Id::index]);
    input = getDevice().getChildWithName (Id::hwin).getChildWithProperty (Id::mixerChannel, index);
}

juce::ValueTree MixerSideEffects::getDevice() const
{
    const auto mixers = tree.getParent().getParent().getParent();
    return mixers.getParent();
}

void MixerSideEffects::handlePropertyChange (const juce::Identifier& property)
{
    // A node without the property counts as stereo, so its values are mirrored.
    const auto isStereo = static_cast<bool> (tree.getProperty (Id::isStereo, true));

    if (property == Id::isStereo)
        return handleStereoChange (isStereo);

    for (const auto& mirrored : { Id::mute, Id::solo, Id::volume, Id::soloSafe, Id::routeSource, Id::hidden })
        if (property == mirrored && isStereo)
            setProperty (getStereoPartner (tree), property, tree[property]);
}

void MixerSideEffects::handleStereoChange (bool isStereo)
{
    const auto partner = getStereoPartner (tree);
    setProperty (partner, Id::isStereo, isStereo);
    copyToOtherMixers (Id::isStereo, isStereo);

    setProperty (input.getChildWithName (Id::FX), Id::isStereo, static_cast<bool> (tree[Id::isStereo]));

    const auto isLineInput = [] (const juce::ValueTree& node) {
        const auto kind = static_cast<int> (node[Id::analogRefLevel]);
        return kind == InputKind::plus4dBu || kind == InputKind::minus10dBV;
    };

    // Line inputs have no place in a group, so one on either side leaves the group flag untouched.
    if (input.hasProperty (Id::group) && ! isLineInput (input) && ! isLineInput (getStereoPartner (input)))
        setProperty (input, Id::group, isStereo);

    updatePan (isStereo);

    // Only the even channel hands over its values; otherwise the result would depend on which side
    // changed first.
    const auto leads = static_cast<int> (tree[Id::index]) % 2 == 0;

    if (leads && isStereo)
        for (const auto& property : { Id::mute, Id::solo, Id::volume })
            setProperty (partner, property, tree[property]);
}

// In stereo, channel 3 gets 1 and channel 2 gets 0; in mono both get 0.5.
void MixerSideEffects::updatePan (bool isStereo)
{
    const auto isLeft = static_cast<int> (tree[Id::index]) % 2 == 0;
    const auto side = isLeft ? 0.0 : 1.0;
    const auto pan = isStereo ? side : 0.5;

    setProperty (tree, Id::pan, pan);
    setProperty (getStereoPartner (tree), Id::pan, 1.0 - pan);
}

void MixerSideEffects::copyToOtherMixers (const juce::Identifier& property, const juce::var& value)
{
    const auto index = static_cast<int> (tree[Id::index]);

    for (const auto& mixer : getDevice().getChildWithName (Id::mixers))
        if (static_cast<int> (mixer[Id::index]) != mixerIndex)
            setProperty (mixer.getChildWithName (Id::channels).getChildWithProperty (Id::index, index), property, value);
}

}
