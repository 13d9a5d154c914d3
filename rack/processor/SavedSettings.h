#pragma once

#include "kit/state/Encodable.h"
#include "rack/processor/RackChange.h"

#include <juce_audio_processors/juce_audio_processors.h>

#include <optional>

namespace Vantor::Rack
{

class RackProcessor;

/** The rack's saved settings: all entries of its state but those of the effects and the proxies (docs/rack.md). The window
    is told when the side of A/B or the preset changes. RackProcessor owns this object. Message thread.
*/
class SavedSettings final
{
public:
    static constexpr int configVersion = 2;

    explicit SavedSettings (RackProcessor&);

    /** The slot that the window shows. It follows its effect through all edits. */
    int getSelectedTab() const noexcept { return selectedTab; }
    void setSelectedTab (int slotIndex);

    /** The current side of A/B: false is A, true is B. */
    bool getABState() const;
    void setABState (bool isB, bool sendToInterface);

    bool isPresetDirty() const;
    void setPresetDirty (bool isDirty, bool sendToInterface);

    juce::String getPresetName() const;
    void setPresetName (const juce::String&);
    void forgetPreset();

    /** Returns the DSP load that the interface has reported, in percent. */
    double getTotalDspLoad() const noexcept { return totalDspLoad; }

    /** The channel to which the rack is linked as soon as an interface is there. */
    std::optional<int> getChannelIndex() const;
    void setChannelIndex (std::optional<int>);

    //==============================================================================
    // For the rack and its link.

    const EncodableDictionary& getState() const noexcept { return state; }

    /** Takes the entries of another state. If keepLink is true, the channel index stays. */
    void replaceState (const EncodableDictionary&, bool keepLink);

    /** Stores the value of a trim or of the rack's bypass, and ignores all other parameters. */
    void storeParameter (const juce::AudioProcessorParameter&);
    void storeSettingsInState();

    /** Applies those settings that the dictionary contains. */
    void applySettingsFromState (const EncodableDictionary&);

private:
    void setFlag (const char* key, bool value, RackChange::Topic, bool sendToInterface);

    RackProcessor& rack;
    EncodableDictionary state;
    int selectedTab = 0;
    double totalDspLoad = 0.0;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SavedSettings)
};

}
