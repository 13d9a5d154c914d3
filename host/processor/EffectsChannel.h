#pragma once

#include "host/processor/Rack.h"

#include <juce_data_structures/juce_data_structures.h>

#include <map>

namespace Vantor::Mirel
{

/** Finds an instance's racks in the device state. Each instance has its own effects channel. While it is linked to an
    input, an alias there points to that input's channel, which is then the active one (getInForce). Message thread.
*/
class EffectsChannel
{
public:
    explicit EffectsChannel (juce::ValueTree applicationTree);

    /** The name of the instance's node, by which its effects find it. */
    juce::String getInstanceName() const { return application.getType().toString(); }

    juce::ValueTree getOwn() const;
    juce::ValueTree getInForce() const;

    /** Returns the active channel's rack, or the instance's own if that channel has none. */
    juce::ValueTree getRack (Rack) const;

    /** Invalid when the rack has no such slot. */
    juce::ValueTree getSlot (Rack, int slotIndex) const;

    /** To be called for every node that leaves the device state. */
    void noteRemoval (const juce::ValueTree& parent, const juce::ValueTree& child);

    /** Recreates the instance's own channel and racks if the control application has deleted them. Don't call it right
        after a removal: the control application also replaces a node by deleting it first.
    */
    void restoreOwn();

private:
    void restore (juce::ValueTree parent, const juce::Identifier& type);

    const juce::ValueTree application;
    std::map<juce::String, juce::ValueTree> lastOwnNodes; // by node type
};

const juce::Identifier& rackType (Rack);

/** Makes a rack equal to another one. Does nothing when either is missing. */
void copyRack (const juce::ValueTree& source, juce::ValueTree target);

}
