#pragma once

#include "host/loading/EffectMirror.h"
#include "host/loading/LoadManager.h"
#include "host/loading/MainThreadPluginLoader.h"
#include "host/processor/EffectLoader.h"

#include <juce_data_structures/juce_data_structures.h>

#include <map>
#include <memory>
#include <optional>
#include <vector>

namespace Vantor::Mirel
{

/** Keeps the effect chains in sync with the active racks. After every change it compares the rack with the slots that it
    knows, so the order of the single changes doesn't matter. Belongs to the processor. Message thread, unless noted.
*/
class RackLoader final : public EffectLoader, private juce::Timer
{
public:
    explicit RackLoader (VantorMirelAudioProcessor&,
                         int pauseMs = LoadManager::defaultPauseMs,
                         MainThreadPluginLoader::CreatePlugin = MainThreadPluginLoader::createVstPlugin);
    ~RackLoader() override;

    void loadRacks() override;
    bool isLoading() const noexcept override { return loadManager.isBusy(); }
    void finishLoading() override { loadManager.finish(); }
    LoadFailure getLoadFailure (Rack rack, int effectType) const override { return pluginLoader.getLoadFailure (rack, effectType); }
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

    /** A slot that continues with the effect of another one. */
    struct Successor
    {
        EffectMirror* mirror;
        juce::ValueTree slot;
    };

    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree& parent, juce::ValueTree& child) override;
    void valueTreeChildRemoved (juce::ValueTree& parent, juce::ValueTree& child, int index) override;
    void valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex) override;

    /** Forwards the changes that the effects have reported. */
    void timerCallback() override;

    std::vector<juce::ValueTree>& slotsOf (Rack rack) noexcept { return rack == Rack::monitor ? monitorSlots : printSlots; }
    juce::ValueTree getRack (Rack) const;
    int slotIndexInRack (const juce::ValueTree& slot, Rack) const;
    bool isServedMixerChannel (const juce::ValueTree&) const;
    EffectMirror* findMirror (const juce::ValueTree& slot) const;

    bool isSwitching (Rack) const;
    void finishSwitch (Rack);

    std::vector<Successor> findSuccessors (Rack);
    bool hasSlotsOf (const juce::ValueTree& rackTree, Rack);
    void beginChange (Rack);
    void updateChain (Rack);
    void removeEffectAtSlot (Rack, int slotIndex);
    void loadQueuedSlot (const LoadQueueEntry&);
    void loadingFinished();

    MainThreadPluginLoader pluginLoader;
    std::vector<juce::ValueTree> monitorSlots, printSlots; // indexed as in the chains
    std::map<Rack, Version> versions;
    std::vector<std::unique_ptr<EffectMirror>> mirrors;
    LoadManager loadManager;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (RackLoader)
};

}
