#include "host/processor/EffectsChannel.h"

#include "glue/device/GlueAliasTable.h"
#include "glue/rules/racks/ScopedTransition.h"
#include "glue/tree/Identifiers.h"

#include <utility>

namespace Vantor::Mirel
{

EffectsChannel::EffectsChannel (juce::ValueTree applicationTree) : application (std::move (applicationTree)) {}

juce::ValueTree EffectsChannel::getOwn() const { return application.getChildWithName (Id::FX); }
juce::ValueTree EffectsChannel::getInForce() const { return getSharedTreeRegistry().resolve (getOwn()); }

juce::ValueTree EffectsChannel::getRack (Rack rack) const
{
    const auto inForce = getInForce().getChildWithName (rackType (rack));
    return inForce.isValid() ? inForce : getOwn().getChildWithName (rackType (rack));
}

juce::ValueTree EffectsChannel::getSlot (Rack rack, int slotIndex) const { return getRack (rack).getChild (slotIndex); }

void EffectsChannel::noteRemoval (const juce::ValueTree& parent, const juce::ValueTree& child)
{
    if (parent == application && child.hasType (Id::FX))
    {
        lastOwnNodes[child.getType().toString()] = child;

        for (const auto& rack : child)
            lastOwnNodes[rack.getType().toString()] = rack;
    }
    else if (parent == getOwn())
    {
        lastOwnNodes[child.getType().toString()] = child;
    }
}

void EffectsChannel::restoreOwn()
{
    restore (application, Id::FX);

    for (const auto rack : { Rack::print, Rack::monitor })
        restore (getOwn(), rackType (rack));
}

void EffectsChannel::restore (juce::ValueTree parent, const juce::Identifier& type)
{
    if (! parent.getChildWithName (type).isValid())
        parent.appendChild (lastOwnNodes[type.toString()].createCopy(), nullptr);
}

const juce::Identifier& rackType (Rack rack)
{
    return rack == Rack::monitor ? Id::monitorFx : Id::printFx;
}

void copyRack (const juce::ValueTree& source, juce::ValueTree target)
{
    // With an invalid source the framework would empty the target.
    if (! source.isValid() || ! target.isValid())
        return;

    const ScopedTransition transition (target.getParent());
    target.copyPropertiesAndChildrenFrom (source, nullptr);

    // Removing the old slots has changed "visibleIdx", so it is copied again.
    if (source.hasProperty (Id::visibleIdx))
        target.setProperty (Id::visibleIdx, source[Id::visibleIdx], nullptr);
}

}
