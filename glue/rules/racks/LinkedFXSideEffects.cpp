/*
 * Applies the links that plug-ins make to input effect channels: it sets the channel to stereo or
 * mono and keeps the number of links on each input. linkedFxChannel holds the input index plus 1,
 * negative for a stereo link and 0 for none. A changed link or the removal of a linked plug-in
 * makes countLinks count afresh from the whole tree, so no earlier count has to be right. Plug-ins
 * with hostIsKestrel set are left out.
 */
#include "glue/rules/racks/LinkedFXSideEffects.h"

#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <map>

namespace Vantor
{

namespace
{

/** Uses 64 bits, since the peer can send the lowest int, whose absolute value doesn't fit in an int. */
juce::int64 getFirstLinkedIndex (const juce::ValueTree& plugIn)
{
    // Both 3 and -3 give index 2, and 0 gives -1, so callers test for a link first.
    return std::abs (static_cast<juce::int64> (static_cast<int> (plugIn[Id::linkedFxChannel]))) - 1;
}

bool isStereoLink (const juce::ValueTree& plugIn) { return static_cast<int> (plugIn[Id::linkedFxChannel]) < 0; }

// The selectedDevice property tells a plug-in from other nodes, since this is also asked of apps
// and of whatever else is removed.
bool isLinked (const juce::ValueTree& node)
{
    return node.hasProperty (Id::selectedDevice) && static_cast<int> (node[Id::linkedFxChannel]) != 0;
}

juce::ValueTree getLinkedEffectChannel (const juce::ValueTree& plugIn)
{
    const auto device = plugIn[Id::selectedDevice].toString();

    // A plug-in without a selected device has its effect channel directly below itself.
    if (device.isEmpty())
        return plugIn.getChildWithName (Id::FX);

    const auto inputs = plugIn.getRoot().getChildWithName (Id::dev).getChildWithName (device).getChildWithName (Id::hwin);
    return inputs.getChildWithProperty (Id::index, getFirstLinkedIndex (plugIn)).getChildWithName (Id::FX);
}

}

LinkedFXSideEffects::LinkedFXSideEffects (const juce::ValueTree& apps, Transmitter* transmitterOrNull)
    : SideEffects (apps, transmitterOrNull)
{
    check (apps.hasType (Id::Apps), "LinkedFXSideEffects attached to wrong tree");
}

void LinkedFXSideEffects::valueTreePropertyChanged (juce::ValueTree& changed, const juce::Identifier& property)
{
    if (isSuppressed() || property != Id::linkedFxChannel)
        return;

    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);

    // A link that was just ended has no channel to look up, so the old one keeps its stereo state
    // and merely loses a link in the count.
    if (static_cast<int> (changed[Id::linkedFxChannel]) != 0 && ! changed[Id::hostIsKestrel])
        setProperty (getLinkedEffectChannel (changed), Id::isStereo, isStereoLink (changed));

    countLinks (tree);
}

void LinkedFXSideEffects::valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree& child, int)
{
    if (isSuppressed() || child[Id::hostIsKestrel])
        return;

    // An app takes its plug-ins with it when it is removed, so its children are checked as well.
    // The removed node is no longer below the apps, and the new count leaves it out.
    if (isLinked (child) || std::any_of (child.begin(), child.end(), isLinked))
    {
        const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::sideEffects);
        countLinks (tree);
    }
}

void LinkedFXSideEffects::countLinks (const juce::ValueTree& apps)
{
    std::map<juce::String, std::map<juce::int64, int>> numLinks; // by device and input

    for (const auto& app : apps)
    {
        for (const auto& plugIn : app)
        {
            if (! isLinked (plugIn) || plugIn[Id::hostIsKestrel])
                continue;

            auto& ofDevice = numLinks[plugIn[Id::selectedDevice].toString()];
            const auto first = getFirstLinkedIndex (plugIn);
            ++ofDevice[first];

            // A stereo link counts for both inputs: -3 adds one to index 2 and one to index 3.
            if (isStereoLink (plugIn))
                ++ofDevice[first + 1];
        }
    }

    // Goes through the inputs and not through the map, so that an input which has lost its last
    // link is set to 0. The map's operator[] supplies that 0 for devices and inputs without links.
    for (const auto& device : apps.getRoot().getChildWithName (Id::dev))
        for (const auto& input : device.getChildWithName (Id::hwin))
            setProperty (input.getChildWithName (Id::FX),
                         Id::fxLinkCount,
                         numLinks[device.getType().toString()][static_cast<int> (input[Id::index])]);
}

}
