#pragma once

#include "host/Components/buttons/FxMonitor.h"
#include "host/Components/strip/ChannelControls.h"
#include "host/Components/strip/ChannelMeter.h"
#include "host/Components/strip/Pan.h"
#include "host/Components/strip/Volume.h"

#include <memory>

namespace Vantor::Mirel
{

class InputControls;

/** What the strips of all inputs have: name, meter, the keys of the monitor rack, and the controls of the input's channel
    in the selected mixer. A strip keeps its input for life. Its keys get their actions from the ChannelShell.
*/
class BaseChannel : public juce::Component
{
public:
    /** The input's channel in the selected mixer; invalid when there is none. */
    static juce::ValueTree findMixerChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree);

    const juce::ValueTree& getInput() const noexcept { return inputTree; }

    void setMixerChannel (const juce::ValueTree&);
    bool isStereo() const { return static_cast<bool> (stereoState.getValue()); }

    /** The keys that open tabs are lit by what this application's node says. */
    void bindTabTree (const juce::ValueTree&);

    // Null where the input has none.
    virtual InputControls* getInputControls() { return nullptr; }
    RackIndicator* getRackKeys (Rack rack) { return rack == Rack::monitor ? fxMonitor.get() : getPrintKeys(); }

    void paint (juce::Graphics&) override;

    ChannelMeter meter;
    Pan pan;
    Volume volume;

protected:
    BaseChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree, bool isBuiltInStereo, bool hasMonitorFx);

    virtual RackIndicator* getPrintKeys() = 0;

    /** Places everything. The meter takes the room that the input's own section, if there is one, leaves. */
    void layOut (juce::Component* section, int sectionHeight, int maxMeterHeight);

private:
    int getIndex() const;
    void showName (const juce::String&);
    bool showsMixer() const;
    void followTabsOfPair();
    void showVisibleTab();

    const juce::ValueTree inputTree, instanceTree;
    std::unique_ptr<FxMonitor> fxMonitor;
    ChannelControls channelControls;
    int lowerSectionTop = 0;
    bool wasStereo = false;

    PropertyAttachment inputName, stereoState;
    TreeWatch tabWatch;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (BaseChannel)
};

}
