#include "host/processor/chain/ExternalEffect.h"

#include "glue/tree/Identifiers.h"
#include "kit/effect/HostLink.h"
#include "kit/state/StateChunk.h"

#include <cmath>

namespace Vantor::Mirel
{

namespace
{

const juce::Identifier presetType ("Preset"), presetName ("name"), presetDirty ("isDirty");

juce::Identifier parameterIdOf (const juce::AudioProcessorParameter& parameter)
{
    const auto id = parameter.getName (64).removeCharacters (" -/");
    return id.isEmpty() ? juce::Identifier() : juce::Identifier (id);
}

/** Returns the state of a Vantor effect, or an invalid tree for other plug-ins. */
juce::ValueTree readState (juce::AudioPluginInstance& plugin)
{
    juce::MemoryBlock chunk;
    return juce::VSTPluginFormat::getChunkData (&plugin, chunk, false) ? readStateChunk (chunk.getData(), chunk.getSize()) : juce::ValueTree();
}

}

ExternalEffect::ExternalEffect (HostedPlugin::Ptr hostedPlugin, Rack ownRack, int slot, int type, const EffectsChannel& ownChannel)
    : rack (ownRack),
      effectType (type),
      hosted (std::move (hostedPlugin)),
      plugin (*hosted->instance),
      channel (ownChannel),
      slotIndex (slot),
      treeListener (*this)
{
    for (auto* parameter : plugin.getParameters())
    {
        const auto id = parameterIdOf (*parameter);
        mappings.push_back ({ *parameter, id });

        if (id == Id::PowerOn || (id == Id::Bypass && bypassId.isNull()))
            bypassId = id;
    }

    // Vantor effects understand this command; other plug-ins ignore it as an unreadable state.
    const auto command = HostLink::makeCommand (channel.getInstanceName(), rack == Rack::print);
    juce::VSTPluginFormat::setChunkData (&plugin, command.getData(), static_cast<int> (command.getSize()), true);
}

ExternalEffect::~ExternalEffect()
{
    cancelPendingUpdate();
}

void ExternalEffect::setParameterById (const juce::Identifier& parameterId, float value)
{
    if (! std::isfinite (value))
        return;

    const auto newValue = juce::jlimit (0.0f, 1.0f, value);

    for (const auto& mapping : mappings)
        if (mapping.parameterId == parameterId && mapping.parameter.getValue() != newValue)
            mapping.parameter.setValue (newValue);
}

void ExternalEffect::applyParameterValues (const juce::ValueTree& parameters)
{
    for (const auto& parameter : parameters)
        if (! isBypassParameter (parameter.getType()) && parameter.hasProperty (Id::value))
            setParameterById (parameter.getType(), parameter[Id::value]);
}

void ExternalEffect::setBypassed (bool shouldBeBypassed)
{
    if (bypassId.isValid())
        setParameterById (bypassId, shouldBeBypassed ? 1.0f : 0.0f);
    else if (auto* ownBypass = plugin.getBypassParameter())
        ownBypass->setValueNotifyingHost (shouldBeBypassed ? 1.0f : 0.0f);
    else
        hosted->isBypassed = shouldBeBypassed;
}

void ExternalEffect::applyBypassFromTree (const juce::ValueTree& slot)
{
    setBypassed (slot[Id::bypassed] || slot[Id::bypassedDueToOverload]);
}

void ExternalEffect::setSlotIndex (int newIndex)
{
    slotIndex = newIndex;

    for (const auto& mapping : mappings)
        if (mapping.proxy != nullptr)
            mapping.proxy->setSlotIndex (newIndex);
}

void ExternalEffect::pushPresetState (const juce::ValueTree& slot)
{
    const auto state = readState (plugin);
    auto preset = state.getChildWithName (presetType);

    if (! preset.isValid())
        return;

    preset.setProperty (presetName, slot[Id::fxPresetName], nullptr);
    preset.setProperty (presetDirty, slot[Id::fxIsDirty], nullptr);

    juce::MemoryBlock chunk;

    if (const auto xml = state.createXml())
        juce::AudioProcessor::copyXmlToBinary (*xml, chunk);

    juce::VSTPluginFormat::setChunkData (&plugin, chunk.getData(), static_cast<int> (chunk.getSize()), true);
}

bool ExternalEffect::hasOtherPreset (const juce::ValueTree& slot) const
{
    if (isStoringPreset)
        return false;

    const auto preset = readState (plugin).getChildWithName (presetType);
    return preset.isValid()
           && (preset[presetName].toString() != slot[Id::fxPresetName].toString()
               || static_cast<bool> (preset[presetDirty]) != static_cast<bool> (slot[Id::fxIsDirty]));
}

void ExternalEffect::handleAsyncUpdate()
{
    const juce::ScopedValueSetter<bool> storing (isStoringPreset, true);
    const auto preset = readState (plugin).getChildWithName (presetType);
    auto slot = getSlot();

    if (preset.isValid() && slot.isValid())
    {
        slot.setProperty (Id::fxPresetName, preset[presetName].toString(), nullptr);
        slot.setProperty (Id::fxIsDirty, static_cast<bool> (preset[presetDirty]), nullptr);
    }
}

}
