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

    /** Stands in for it in the workstation; null for effects of the print rack, and when there was none left. */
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
    const int effectType; // what is loaded: for the print rack, the type of the print build

    //==============================================================================
    const std::vector<ParameterMapping>& getMappings() const noexcept { return mappings; }

    /** Does nothing for an unknown parameter, and for a value that it has. */
    void setParameterById (const juce::Identifier& parameterId, float value);

    /** Takes all values that the slot's "parameters" hold, but for the bypass. */
    void applyParameterValues (const juce::ValueTree& parameters);

    /** Gives the effect every value that changes in these "parameters" from now on. */
    void attachParametersTree (const juce::ValueTree& parameters) { treeListener.attach (parameters); }

    /** Writes a value that the effect has by itself to its node in them. */
    void writeParameter (const juce::ValueTree& parameter, float value) { treeListener.write (parameter, value); }

    /** Whether this parameter is the plug-in's bypass: "PowerOn" of the tube equalisers, which is 1 while they are
        off, or else "Bypass".
    */
    bool isBypassParameter (const juce::Identifier& id) const { return bypassId.isValid() && id == bypassId; }

    /** By that parameter where the plug-in has one; otherwise the chain leaves it out. */
    void setBypassed (bool shouldBeBypassed);

    /** It is bypassed while the user or an overload wants that. */
    void applyBypassFromTree (const juce::ValueTree& slot);

    //==============================================================================
    /** Writes the preset's name, and whether it was changed, from the plug-in into the slot, a little later. */
    void updateSlotPreset() { triggerAsyncUpdate(); }

    /** Does that now, if it is due. */
    void finishSlotPreset() { handleUpdateNowIfNeeded(); }

    /** Writes them from the slot into the plug-in. */
    void pushPresetState (const juce::ValueTree& slot);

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
    EffectTreeListener treeListener;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ExternalEffect)
};

}
