#pragma once

#include "host/processor/EffectsChannel.h"
#include "host/processor/HostedPlugin.h"
#include "host/processor/chain/EffectTreeListener.h"
#include "host/processor/proxies/VantorParameterProxy.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <vector>

namespace Vantor::Mirel
{

/** One parameter of a hosted effect; its index is that in the plug-in's own list. */
struct ParameterMapping
{
    juce::AudioProcessorParameter& parameter;

    /** The name of its node in the slot's "parameters". */
    juce::Identifier parameterId;

    /** The parameter that the DAW sees; null in the print rack, and when no proxy was free. */
    VantorParameterProxy* proxy = nullptr;
};

/** A hosted effect and its slot. Belongs to an EffectChain. Message thread. */
class ExternalEffect final : private juce::AsyncUpdater
{
public:
    /** Tells the plug-in which instance it belongs to. */
    ExternalEffect (HostedPlugin::Ptr, Rack, int slotIndex, int effectType, const EffectsChannel&);
    ~ExternalEffect() override;

    juce::AudioPluginInstance& getPlugin() const noexcept { return plugin; }
    HostedPlugin& getHostedPlugin() const noexcept { return *hosted; }
    HostedPlugin::Ptr shareHostedPlugin() const noexcept { return hosted; }
    int getSlotIndex() const noexcept { return slotIndex; }
    juce::ValueTree getSlot() const { return channel.getSlot (rack, slotIndex); }

    const Rack rack;
    const int effectType; // the loaded type: in the print rack, that of the Print build

    //==============================================================================
    const std::vector<ParameterMapping>& getMappings() const noexcept { return mappings; }

    /** Does nothing for an unknown parameter or an unchanged value. */
    void setParameterById (const juce::Identifier& parameterId, float value);

    /** Applies all values of a slot's "parameters" node except the bypass. */
    void applyParameterValues (const juce::ValueTree& parameters);

    /** Forwards every later change in this "parameters" node to the effect. */
    void attachParametersTree (const juce::ValueTree& parameters) { treeListener.attach (parameters); }

    /** Writes a value that came from the effect to its parameter's node, without an echo. */
    void writeParameter (const juce::ValueTree& parameter, float value) { treeListener.write (parameter, value); }

    /** Whether this parameter is the plug-in's bypass: "PowerOn" of the tube equalisers, which is 1 while they are
        off, or else "Bypass".
    */
    bool isBypassParameter (const juce::Identifier& id) const { return bypassId.isValid() && id == bypassId; }

    /** Uses the plug-in's bypass parameter if it has one; otherwise the chain skips the plug-in. */
    void setBypassed (bool shouldBeBypassed);

    /** Bypasses the effect while the slot is bypassed by the user or by an overload. */
    void applyBypassFromTree (const juce::ValueTree& slot);

    //==============================================================================
    /** Asynchronously copies the preset's name and dirty flag from the plug-in into the slot. */
    void updateSlotPreset() { triggerAsyncUpdate(); }

    /** Completes a pending updateSlotPreset now. */
    void finishSlotPreset() { handleUpdateNowIfNeeded(); }

    /** Copies the preset's name and dirty flag from the slot into the plug-in. */
    void pushPresetState (const juce::ValueTree& slot);

    /** Whether the slot names another preset than the plug-in, and not because updateSlotPreset is writing it. */
    bool hasOtherPreset (const juce::ValueTree& slot) const;

private:
    friend class EffectChain;
    friend class ParameterProxies;

    void handleAsyncUpdate() override;
    void setSlotIndex (int newIndex);

    const HostedPlugin::Ptr hosted;
    juce::AudioPluginInstance& plugin;
    const EffectsChannel& channel;
    int slotIndex;
    std::vector<ParameterMapping> mappings;
    juce::Identifier bypassId;
    bool isStoringPreset = false;
    EffectTreeListener treeListener;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ExternalEffect)
};

}
