#pragma once

#include "host/processor/LoadFailure.h"
#include "host/processor/Rack.h"

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Keeps an instance's chains in sync with its racks: it loads, moves, bypasses and removes effects. The processor
    forwards every change of the device state to it, and handles the racks' own trims and bypass itself. Message thread.

    This base class does nothing.
*/
class EffectLoader : public juce::ValueTree::Listener
{
public:
    explicit EffectLoader (VantorMirelAudioProcessor& owner) : processor (owner) {}

    /** Loads the active racks' effects after the racks were exchanged, or changed while tree callbacks were suppressed.
        The new slots are often copies of the old ones.
    */
    virtual void loadRacks() {}

    /** Whether effects are being loaded or queued. Any thread, the audio thread too. */
    virtual bool isLoading() const noexcept { return false; }

    /** Loads all queued effects synchronously, if it can. */
    virtual void finishLoading() {}

    /** The result of the last attempt to load this effect type for the rack. */
    virtual LoadFailure getLoadFailure (Rack, int /*effectType*/) const { return LoadFailure::none; }

    /** Writes the effects' pending changes into their slots now. */
    virtual void storeChanges() {}

    /** Cancels loading and empties both chains. With clearTrees it also empties the instance's own racks. */
    virtual void clearAllEffects (bool /*clearTrees*/) {}

protected:
    VantorMirelAudioProcessor& processor;
};

}
