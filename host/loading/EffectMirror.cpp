/*
 * Keeps a hosted effect and its slot in the tree in step, in both directions. The take methods for
 * slots, parameters, bypass and presets bring tree changes to the effect, while passReportsOn and
 * takeHostChange bring the effect's values back through store. For each mapped parameter,
 * agreements holds the pair of slot and effect values last accepted as matching, which lets store
 * tell a real change from rounding. Whatever sends values to the effect must therefore renew the
 * agreements afterwards.
 */
#include "host/loading/EffectMirror.h"

#include "glue/tree/Identifiers.h"

#include <cmath>
#include <utility>

namespace Vantor::Mirel
{

namespace
{

bool hasValue (const juce::ValueTree& node)
{
    // NaN and infinity count as no value, so the effect's own value replaces them.
    return node.hasProperty (Id::value) && std::isfinite (static_cast<float> (node[Id::value]));
}

}

EffectMirror::EffectMirror (ExternalEffect& effectToMirror, const juce::ValueTree& itsSlot, EffectChain& itsChain, ParameterProxies& proxiesToTell)
    : effect (effectToMirror),
      chain (itsChain),
      proxies (proxiesToTell),
      reports (EffectReports::listenTo (effect.getHostedPlugin())),
      agreements (effect.getMappings().size())
{
    takeSlot (itsSlot);
}

juce::ValueTree EffectMirror::getNode (std::size_t index) const
{
    return parameters.getChildWithName (effect.getMappings()[index].parameterId);
}

EffectMirror::Agreement EffectMirror::compare (std::size_t index) const
{
    return { getNode (index)[Id::value], effect.getMappings()[index].parameter.getValue() };
}

void EffectMirror::takeSlot (const juce::ValueTree& newSlot)
{
    slot = newSlot;
    parameters = slot.getChildWithName (Id::parameters);

    effect.applyParameterValues (parameters);
    effect.applyBypassFromTree (slot);
    effect.pushPresetState (slot);
    effect.attachParametersTree (parameters);

    // Comes last, because the steps before can all alter the effect's values, and the agreement
    // must record where they ended up.
    for (std::size_t i = 0; i < agreements.size(); ++i)
        agree (i);
}

bool EffectMirror::hasValuesOf (const juce::ValueTree& otherSlot) const
{
    const auto isBypassed = [] (const juce::ValueTree& tree) { return tree[Id::bypassed] || tree[Id::bypassedDueToOverload]; };
    // The two reasons for a bypass count as one: a slot bypassed by the user matches one bypassed
    // by an overload.
    return isBypassed (otherSlot) == isBypassed (slot) && otherSlot.getChildWithName (Id::parameters).isEquivalentTo (parameters);
}

void EffectMirror::takeParameter (const juce::ValueTree& node)
{
    // Bypass is left out because it follows the slot's properties, through takeBypass.
    if (node.hasProperty (Id::value) && ! effect.isBypassParameter (node.getType()))
        effect.setParameterById (node.getType(), node[Id::value]);

    for (std::size_t i = 0; i < agreements.size(); ++i)
        if (getNode (i) == node)
            agree (i);
}

/** Records that the effect has received its node's value. A node without a value gets the effect's. */
void EffectMirror::agree (std::size_t index)
{
    agreements[index] = compare (index);

    if (! hasValue (getNode (index)))
        store (index);
}

void EffectMirror::takeBypass (const juce::Identifier& property)
{
    // While store runs, the new bypass has come from the effect itself and must not be applied to
    // it again.
    if (isStoring)
        return;

    effect.applyBypassFromTree (slot);

    for (std::size_t i = 0; i < agreements.size(); ++i)
    {
        if (! effect.isBypassParameter (effect.getMappings()[i].parameterId))
            continue;

        // An overload is temporary, so only the user's bypass is written to the parameter's node.
        if (property == Id::bypassed && getNode (i).isValid())
            effect.writeParameter (getNode (i), slot[Id::bypassed] ? 1.0f : 0.0f);

        agreements[i] = compare (i);
    }
}

void EffectMirror::takePreset()
{
    if (! effect.hasOtherPreset (slot))
        return;

    passReportsOn(); // the plug-in gets its whole state back, and its values may be rounded by that
    effect.pushPresetState (slot);

    // Accepts the values as the plug-in has rounded them, so that store doesn't take them for
    // changes.
    for (std::size_t i = 0; i < agreements.size(); ++i)
        agree (i);
}

void EffectMirror::takeHostChange (const VantorParameterProxy& proxy)
{
    for (std::size_t i = 0; i < agreements.size(); ++i)
        if (effect.getMappings()[i].proxy == &proxy)
            store (i);
}

/** Writes the effect's value into the slot, unless the slot has it already or doesn't list the parameter. */
void EffectMirror::store (std::size_t index)
{
    const auto node = getNode (index);
    const auto now = compare (index);

    if (! node.isValid() || ! std::isfinite (now.inEffect))
        return;

    // Say the slot holds 0.337 and the effect rounds it to 0.34. The agreement is then 0.337 and
    // 0.34, and the slot keeps its exact value. When the effect moves to 0.5, the pair differs and
    // 0.5 is written.
    if (hasValue (node) && (now.inSlot == now.inEffect || now == agreements[index]))
        return;

    const juce::ScopedValueSetter<bool> setter (isStoring, true);
    // Set before the write, so that anything the write triggers already finds both sides in
    // agreement.
    agreements[index] = { now.inEffect, now.inEffect };
    effect.writeParameter (node, now.inEffect);

    if (effect.isBypassParameter (node.getType()))
        slot.setProperty (Id::bypassed, now.inEffect >= 0.5f, nullptr);
}

void EffectMirror::passReportsOn()
{
    // One call with reports marks the preset as stale, and the first quiet call after it updates
    // the preset once.
    if (! reports->take())
    {
        // The preset's name and its dirty flag are read only once the effect has stopped reporting changes.
        if (std::exchange (isPresetStale, false))
            effect.updateSlotPreset();

        return;
    }

    isPresetStale = true;
    const auto isGeneral = reports->takeGeneralChange();

    if (reports->takeLatencyChange())
        chain.updateLatency();

    for (std::size_t i = 0; i < agreements.size(); ++i)
    {
        auto report = reports->takeParameter (static_cast<int> (i));
        // A general change doesn't name a parameter, so each one is checked. Those whose values
        // still agree are dropped by store.
        report.hasChanged = report.hasChanged || isGeneral;
        effectParameterChanged (i, report);
    }
}

void EffectMirror::storeChanges()
{
    // Nodes without a usable value are filled even if nothing was reported. The DAW is not told
    // from here.
    for (std::size_t i = 0; i < agreements.size(); ++i)
        if (reports->isChangeDue (static_cast<int> (i)) || ! hasValue (getNode (i)))
            store (i);

    // Unlike passReportsOn, this doesn't wait for a quiet moment, so the preset is up to date on
    // return.
    if (std::exchange (isPresetStale, false) || reports->isDue())
        effect.updateSlotPreset();

    effect.finishSlotPreset();
}

void EffectMirror::effectParameterChanged (std::size_t index, const EffectReports::Parameter& report)
{
    // The slot is updated even if no proxy exists, and before the DAW hears of the change.
    if (report.hasChanged)
        store (index);

    auto* proxy = effect.getMappings()[index].proxy;

    if (proxy == nullptr)
        return;

    // The gesture has to enclose the report. A control touched and released between two calls has
    // wasTouched set and isHeld clear, so it begins, reports and ends in one pass. A held one
    // stays open until a later report shows its release.
    if (report.wasTouched || report.isHeld)
        proxies.beginGesture (*proxy);

    if (report.hasChanged && proxy->hasNewsForDaw())
        proxies.report (*proxy);

    if (! report.isHeld)
        proxies.endGesture (*proxy);
}

}
