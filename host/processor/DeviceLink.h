#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Decides which interface an instance follows, which input of it the instance is linked to, and whose effects win. The
    processor tells it of every change in the device state before the effect loader, and gives it the states that the
    workstation saves and restores. Message thread.

    This base is never linked: its effects are those of the project.
*/
class DeviceLink : public juce::ValueTree::Listener
{
public:
    explicit DeviceLink (VantorMirelAudioProcessor& owner) : processor (owner) {}

    /** The instance has been attached to the shared tree, or has lost it. */
    virtual void rootTreeChanged() {}

    /** The followed interface is another one, or has gone: then the tree is invalid. */
    virtual void deviceChanged (const juce::ValueTree& /*device*/) {}

    /** Whether a link is being made or undone. Until then only changes in the channel in force concern the instance. */
    virtual bool isChangingLink() const { return false; }

    /** The state comes from outside; it can be any tree, but a valid one. */
    virtual void recall (const juce::ValueTree& state);
    virtual juce::ValueTree getStateToStore() const;

    /** Any thread, the audio thread too: whether the effects of a project wait for the interface before they are loaded. */
    virtual bool areEffectsDue() const noexcept { return false; }

    /** Loads them now. */
    virtual void reloadEffects() {}

protected:
    VantorMirelAudioProcessor& processor;
};

}
