#pragma once

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Decides which interface an instance follows, which input it is linked to, and whether the project's or the interface's
    effects are kept. The processor forwards every change of the device state to it before the effect loader, and lets it
    save and restore the DAW's state. Message thread.

    This base class never links, and always uses the project's effects.
*/
class DeviceLink : public juce::ValueTree::Listener
{
public:
    explicit DeviceLink (VantorMirelAudioProcessor& owner) : processor (owner) {}

    /** Called when the instance has been attached to the shared tree or detached from it. */
    virtual void rootTreeChanged() {}

    /** Called when the followed interface changes. The tree is invalid when there is none any more. */
    virtual void deviceChanged (const juce::ValueTree& /*device*/) {}

    /** Whether a link is being made or undone. Until then only changes in the active channel concern the instance. */
    virtual bool isChangingLink() const { return false; }

    /** Restores a project's state. The tree is valid, but its content is unchecked. */
    virtual void recall (const juce::ValueTree& state);
    virtual juce::ValueTree getStateToStore() const;

    /** Whether a project's effects are waiting for the interface before they are loaded. Any thread, the audio thread
        too.
    */
    virtual bool areEffectsDue() const noexcept { return false; }

    /** Loads the effects that are due without waiting any longer. */
    virtual void reloadEffects() {}

protected:
    VantorMirelAudioProcessor& processor;
};

}
