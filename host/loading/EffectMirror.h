#pragma once

#include "host/loading/EffectReports.h"
#include "host/processor/chain/EffectChain.h"
#include "host/processor/proxies/ParameterProxies.h"

#include <memory>
#include <vector>

namespace Vantor::Mirel
{

/** Keeps the parameters of a hosted effect, those that its slot lists, and what the workstation knows of them alike. Message
    thread.
*/
class EffectMirror
{
public:
    /** Begins with takeSlot. The proxies needn't be bound yet. */
    EffectMirror (ExternalEffect&, const juce::ValueTree& slot, EffectChain&, ParameterProxies&);

    const ExternalEffect& getEffect() const noexcept { return effect; }
    const juce::ValueTree& getSlot() const noexcept { return slot; }

    /** Gives the effect what this slot holds, and follows it from then on. */
    void takeSlot (const juce::ValueTree&);

    /** One of the slot's two bypass properties has changed. */
    void takeBypass (const juce::Identifier& property);

    /** A parameter's node has come into the slot. */
    void takeParameter (const juce::ValueTree& node);

    /** The workstation has set this parameter of the effect. */
    void takeHostChange (const VantorParameterProxy&);

    /** Passes on what the plug-in has reported since the last time. */
    void passReportsOn();

    /** Brings the slot up to date at once, for a project that is saved. */
    void storeChanges();

private:
    /** Effects round what they are given. As long as neither value moves, both count as equal. */
    struct Agreement
    {
        float inSlot, inEffect;

        bool operator== (const Agreement& other) const noexcept { return inSlot == other.inSlot && inEffect == other.inEffect; }
    };

    juce::ValueTree getNode (std::size_t index) const;
    Agreement compare (std::size_t index) const;
    bool store (std::size_t index);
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
