#pragma once

#include "glue/rules/SideEffectInstaller.h"
#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

#include <atomic>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Decides which racks are in force for an instance: its own, or those of an input of the interface. No rack is emptied
    before its replacement is known. Message thread.

    The parts of the processor hear nothing while racks are exchanged; loadLinkedChannelEffects follows.
*/
class LinkedRacks
{
public:
    explicit LinkedRacks (VantorMirelAudioProcessor&);

    /** A and B are exchanged by a rule of the shared tree. Outside that tree the instance's racks have one of their own. */
    void updateOwnRules();

    /** The input whose racks are in force. */
    ChannelReference getLinkedChannel() const noexcept { return channel; }

    /** Brings the racks of this input into force, and writes the effects that were heard until then into them if they are to
        be kept.
    */
    void link (ChannelReference, const juce::ValueTree& fxChannel, bool keepsEffects);

    /** The control application has replaced the node of the linked channel. */
    void follow (const juce::ValueTree& fxChannel);

    /** The control application has taken this rack out of the linked channel. The own one goes on with its effects. */
    void adopt (const juce::ValueTree& monitorRack);

    /** Brings the instance's own racks into force, unless they are. They hold the effects that were heard until then. */
    void unlink();

    /** Takes the monitor rack of a project into the instance's own. */
    void recall (const juce::ValueTree& monitorRack);

    /** Any thread: whether other racks have come into force since effects were loaded last. */
    bool areEffectsDue() const noexcept { return needsEffects; }

    /** Loads the effects of the racks in force if that is so, and applies the settings of the racks themselves. */
    void loadLinkedChannelEffects();

    /** Tells everybody to which input the instance is linked. */
    void writeLinkedChannel (ChannelReference);

    /** Whether the change that is heard just now is one of those. */
    bool isWriting() const noexcept { return isWritingLink; }

private:
    void copyMonitorRack (const juce::ValueTree& monitorRack);
    void pushHostSettingsToHardware (juce::ValueTree fxChannel, const juce::ValueTree& source);

    VantorMirelAudioProcessor& processor;
    ChannelReference channel;
    bool isWritingLink = false;
    std::atomic<bool> needsEffects { false };
    SideEffectInstaller ownRules;
};

}
