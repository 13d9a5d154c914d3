#pragma once

#include "host/loading/EffectMirror.h"
#include "host/loading/LoadManager.h"
#include "host/processor/EffectLoader.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Vantor::Mirel
{

/** Keeps the effect chains in sync with the active racks. After every change it compares the rack with the slots that it
    knows, so the order of the single changes doesn't matter.
*/
class RackLoader final : public EffectLoader, private juce::Timer
{
public:
    /** Creates a plug-in, or returns nullptr when it fails to start. */
    using CreatePlugin = std::function<std::unique_ptr<juce::AudioPluginInstance> (const juce::PluginDescription&, double sampleRate, int blockSize)>;

    explicit RackLoader (VantorMirelAudioProcessor&, int pauseMs = LoadManager::defaultPauseMs, CreatePlugin = createVstPlugin);
    ~RackLoader() override;

    void loadRacks() override;
    bool isLoading() const noexcept override { return loadManager.isBusy(); }
    void finishLoading() override { loadManager.finish(); }
    LoadFailure getLoadFailure (Rack, int effectType) const override;
    void storeChanges() override;
    void clearAllEffects (bool clearTrees) override;

private:
    /** Whether a chain holds version A or B of its rack. */
    struct Version
    {
        juce::ValueTree rack;
        bool isA = true;
        std::optional<int> shownSlot {}; // the slot that was shown before the current A/B switch
    };

    static std::unique_ptr<juce::AudioPluginInstance> createVstPlugin (const juce::PluginDescription&, double sampleRate, int blockSize);

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;

    /** Forwards the changes that the effects have reported. */
    void timerCallback() override;

    std::vector<juce::ValueTree>& slotsOf (Rack rack) noexcept { return rack == Rack::monitor ? monitorSlots : printSlots; }
    juce::ValueTree getRack (Rack) const;
    bool isServedMixerChannel (const juce::ValueTree&) const;
    EffectMirror* findMirror (const juce::ValueTree& slot) const;

    bool isSwitching (Rack) const;
    void finishSwitch (Rack);

    void updateChain (Rack);
    void forgetSlot (Rack, int slotIndex);
    void loadQueuedSlot (const LoadQueueEntry&);
    void loadingFinished();

    const CreatePlugin createPlugin;
    std::vector<juce::ValueTree> monitorSlots, printSlots; // indexed as in the chains
    std::map<Rack, Version> versions;
    std::vector<std::unique_ptr<EffectMirror>> mirrors;
    std::map<std::pair<Rack, int>, LoadFailure> failures; // by rack and effect type
    LoadManager loadManager;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackLoader)
};

}
