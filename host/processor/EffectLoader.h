#pragma once

#include "host/processor/LoadFailure.h"
#include "host/processor/Rack.h"

#include <juce_data_structures/juce_data_structures.h>

namespace Vantor::Mirel
{

class VantorMirelAudioProcessor;

/** Keeps the chains of an instance as its racks are: the part that the processor tells of every change in the device state,
    and that loads, moves, bypasses and removes effects. What the racks themselves hold (trims, their own bypass) is the
    processor's matter. Message thread.

    This base leaves the chains as they are.
*/
class EffectLoader : public juce::ValueTree::Listener
{
public:
    explicit EffectLoader (VantorMirelAudioProcessor& owner) : processor (owner) {}

    /** Other racks have come into force, or have taken other slots unheard: loads what they hold. Often these are copies. */
    virtual void loadRacks() {}

    /** Any thread, the audio thread too: whether effects are being loaded, or wait for it. */
    virtual bool isLoading() const noexcept { return false; }

    /** Loads all of them before it returns, if it can. */
    virtual void finishLoading() {}

    /** How the last attempt to load this type for the rack has ended. */
    virtual LoadFailure getLoadFailure (Rack, int /*effectType*/) const { return LoadFailure::none; }

    /** Writes into the slots at once whatever the effects have that is not there yet. */
    virtual void storeChanges() {}

    /** Gives up what is being loaded and empties both chains; on request also the racks of the instance's own channel. */
    virtual void clearAllEffects (bool /*clearTrees*/) {}

protected:
    VantorMirelAudioProcessor& processor;
};

}
