/*
 * Turns a new main output format into routes for the speaker outputs, into a speaker selection for
 * some formats, and then unmutes the main output. The routes are sources of kind 1, built with
 * RouteSource::pack.
 */
#include "glue/rules/outputs/TamselMainOutFormatRouteSideEffect.h"

#include "glue/rules/outputs/RouteSource.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

void TamselMainOutFormatRouteSideEffect::handlePropertyChange (const juce::Identifier& property)
{
    if (property != Id::mainOutputFormat)
        return;

    const auto outputs = tree.getParent();
    const auto route = [] (const auto& output, int channel) { setProperty (output, Id::routeSource, RouteSource::pack (1, channel)); };

    switch (const auto format = static_cast<int> (tree[Id::mainOutputFormat]))
    {
        case 0:
        case 2:
        case 6:
            // The outputs with index 2, 4 and 6 get channels 0, 2 and 4, so output 4 gets
            // 0x10000002.
            for (const auto channel : { 0, 2, 4 })
                route (outputs.getChildWithProperty (Id::index, channel + 2), channel);

            setProperty (tree, Id::activeSpeakerSet, 1);
            break;

        case 0x10000:
        case 0x10001:
            route (outputs.getChildWithName (Id::hwout2), 0);
            route (outputs.getChildWithName (Id::hwout4), 0);
            route (outputs.getChildWithName (Id::hwout6), format == 0x10000 ? 4 : 0);

            // Clears bit 2 and keeps the other speaker sets: 7 becomes 3.
            if (format == 0x10000)
                setProperty (tree, Id::activeSpeakerSet, static_cast<int> (tree[Id::activeSpeakerSet]) & ~4);

            break;

        default:
            break;
    }

    // Reached for unlisted formats too, which leave the routes alone.
    setProperty (tree, Id::mute, false);
}

}
