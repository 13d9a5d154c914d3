#include "glue/rules/outputs/TamselMonoOutRouteSideEffect.h"

#include "glue/rules/outputs/RouteSource.h"
#include "glue/tree/Identifiers.h"

namespace Vantor
{

void TamselMonoOutRouteSideEffect::handlePropertyChange (const juce::Identifier& property)
{
    constexpr int lastKind = 4; // has only one channel

    if (property != Id::routeSource)
        return;

    const auto route = static_cast<int> (tree[Id::routeSource]);
    const auto kind = RouteSource::getKind (route);

    if (route != RouteSource::none && (kind < 1 || kind > lastKind))
        return;

    const auto index = static_cast<int> (tree[Id::index]);
    const auto isLeft = index % 2 == 0;
    const auto leftChannel = RouteSource::getChannel (route) & ~1;
    const auto partnerChannel = kind == lastKind ? 0 : leftChannel + (isLeft ? 1 : 0);

    // The partner's own rule answers, and so moves this output to the other channel where needed.
    setProperty (tree.getParent().getChild (index ^ 1),
                 Id::routeSource,
                 route == RouteSource::none ? RouteSource::none : RouteSource::pack (kind, partnerChannel));
}

}
