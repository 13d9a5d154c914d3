#pragma once

#include "host/processor/Rack.h"

#include <juce_data_structures/juce_data_structures.h>

#include <map>

namespace Vantor::Mirel
{

/** Where an instance's racks stand in the device state. Each instance has an effects channel of its own; while it is linked
    to an input of an interface, an alias there leads to that input's channel, which is then the one in force. Message thread.
*/
class EffectsChannel
{
public:
    explicit EffectsChannel (juce::ValueTree applicationTree);

    /** The name of the instance's node, by which its effects find it. */
    juce::String getInstanceName() const { return application.getType().toString(); }

    juce::ValueTree getOwn() const;
    juce::ValueTree getInForce() const;

    /** Of the channel in force. When that lacks the rack, the instance's own. */
    juce::ValueTree getRack (Rack) const;

    /** Invalid when the rack has no such slot. */
    juce::ValueTree getSlot (Rack, int slotIndex) const;

    /** To be called for every node that leaves the device state. */
    void noteRemoval (const juce::ValueTree& parent, const juce::ValueTree& child);

    /** Makes the own channel and its racks again, as they were, where the control application has deleted them. Not to
        be called at once: it replaces a node by deleting it first.
    */
    void restoreOwn();

private:
    void restore (juce::ValueTree parent, const juce::Identifier& type);

    const juce::ValueTree application;
    std::map<juce::String, juce::ValueTree> lastOwnNodes; // by their types
};

const juce::Identifier& rackType (Rack);

/** Makes a rack equal to another one. Does nothing when either is missing. */
void copyRack (const juce::ValueTree& source, juce::ValueTree target);

}
