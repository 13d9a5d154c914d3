#pragma once

#include "host/loading/EffectReports.h"
#include "host/processor/chain/EffectChain.h"
#include "host/processor/proxies/ParameterProxies.h"

#include <memory>
#include <vector>

namespace Vantor::Mirel
{

/** Keeps three copies of a hosted effect's parameters in sync: the effect's own, those in its slot, and the DAW's
    proxies. Message thread.
*/
class EffectMirror
{
public:
    /** Calls takeSlot. The proxies need not be bound yet. */
    EffectMirror (ExternalEffect&, const juce::ValueTree& slot, EffectChain&, ParameterProxies&);

    const ExternalEffect& getEffect() const noexcept { return effect; }
    const juce::ValueTree& getSlot() const noexcept { return slot; }

    /** Applies this slot's values to the effect, and follows the slot from then on. */
    void takeSlot (const juce::ValueTree&);

    /** Whether the effect sounds the same with this slot. */
    bool hasValuesOf (const juce::ValueTree& otherSlot) const;

    /** Called when "bypassed" or "bypassedDueToOverload" of the slot has changed. */
    void takeBypass (const juce::Identifier& property);

    /** Called when the slot's preset name or dirty flag has changed. Another instance that runs the same rack may have
        loaded a preset, and its name must come with the values.
    */
    void takePreset();

    /** Called when a parameter's node has been added to the slot. */
    void takeParameter (const juce::ValueTree& node);

    /** Called when the DAW has set one of the effect's parameters through its proxy. */
    void takeHostChange (const VantorParameterProxy&);

    /** Forwards the changes that the plug-in has reported since the last call to the slot and the DAW. */
    void passReportsOn();

    /** Writes all pending changes into the slot now, before a project is saved. The DAW is told by the next passReportsOn:
        while it saves, it may hold a lock that it also needs to be told.
    */
    void storeChanges();

private:
    /** A slot value and the effect's rounded version of it. They count as equal until one of them changes. */
    struct Agreement
    {
        float inSlot, inEffect;

        bool operator== (const Agreement& other) const noexcept { return inSlot == other.inSlot && inEffect == other.inEffect; }
    };

    juce::ValueTree getNode (std::size_t index) const;
    Agreement compare (std::size_t index) const;
    void store (std::size_t index);
    void agree (std::size_t index);
    void effectParameterChanged (std::size_t index, const EffectReports::Parameter&);

    ExternalEffect& effect;
    juce::ValueTree slot, parameters;
    EffectChain& chain;
    ParameterProxies& proxies;
    const std::shared_ptr<EffectReports> reports;

    std::vector<Agreement> agreements;
    bool isStoring = false, isPresetStale = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (EffectMirror)
};

}
