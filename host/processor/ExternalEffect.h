#pragma once

#include "host/processor/EffectTreeListener.h"
#include "host/processor/EffectsChannel.h"
#include "host/processor/HostedPlugin.h"
#include "host/processor/VantorParameterProxy.h"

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

    /** By the plug-in's parameter "Bypass" where it has one; otherwise the chain leaves it out. */
    void setBypassed (bool shouldBeBypassed);

    /** One of the slot's two bypass properties has changed. */
    void applyBypassFromTree (const juce::ValueTree& slot, const juce::Identifier& property);

    //==============================================================================
    /** Writes the preset's name, and whether it was changed, from the plug-in into the slot, a little later. */
    void updateSlotPreset() { triggerAsyncUpdate(); }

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
    bool hasBypassParameter = false;
    EffectTreeListener treeListener;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (ExternalEffect)
};

}
