#pragma once

#include "glue/rules/SideEffectInstaller.h"
#include "host/processor/ChannelReference.h"

#include <juce_data_structures/juce_data_structures.h>

#include <atomic>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Decides which racks are active for an instance: its own, or those of an input of the interface. No rack is emptied
    before its replacement is known. Belongs to the VMRLStateMachine. Message thread.

    The processor's tree callbacks are suppressed while racks are exchanged, so call loadLinkedChannelEffects afterwards.
*/
class LinkedRacks
{
public:
    explicit LinkedRacks (VantorMirelAudioProcessor&);

    /** A rule of the shared tree switches racks between A and B. This installs that rule on the instance's own racks
        while they are outside the shared tree.
    */
    void updateOwnRules();

    /** Returns the input whose racks are active. */
    ChannelReference getLinkedChannel() const noexcept { return channel; }

    /** Makes the racks of this input active. With keepsEffects, the effects that were playing are copied into them. */
    void link (ChannelReference, const juce::ValueTree& fxChannel, bool keepsEffects);

    /** Points the instance at the linked channel's node, also after the control application has replaced that node. */
    void follow (const juce::ValueTree& fxChannel);

    /** Writes the alias that leads from the instance's effects channel to the linked one. Call it when the control
        application has changed the alias.
    */
    void updateAlias();

    /** Continues in the instance's own rack with the effects of one that the control application has removed from the
        linked channel.
    */
    void adopt (const juce::ValueTree& monitorRack);

    /** Makes the instance's own racks active again, filled with the effects that were playing. */
    void unlink();

    /** Copies a project's monitor rack into the instance's own. */
    void recall (const juce::ValueTree& monitorRack);

    /** Whether the active racks have changed since their effects were last loaded. Any thread. */
    bool areEffectsDue() const noexcept { return needsEffects; }

    /** If effects are due, loads those of the active racks and applies the racks' trims and bypass. */
    void loadLinkedChannelEffects();

    /** Writes the linked input to "linkedFxChannel". */
    void writeLinkedChannel (ChannelReference);

    /** True during writeLinkedChannel, so that a listener can tell that write from a request. */
    bool isWriting() const noexcept { return isWritingLink; }

private:
    void copyMonitorRack (const juce::ValueTree& monitorRack);
    void pushHostSettingsToHardware (const juce::ValueTree& fxChannel, const juce::ValueTree& source);

    VantorMirelAudioProcessor& processor;
    ChannelReference channel;
    juce::String alias; // leads to the linked channel's node
    bool isWritingLink = false;
    std::atomic<bool> needsEffects { false };
    SideEffectInstaller ownRules;
};

}
