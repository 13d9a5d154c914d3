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

/** The base of all channel strips: name, meter, the keys of the monitor rack, and the controls of the input's channel in the
    selected mixer. A strip shows the same input all its life. The ChannelShell owns it and gives its keys their actions.
*/
class BaseChannel : public juce::Component
{
public:
    /** Returns the input's channel in the selected mixer, or an invalid tree. */
    static juce::ValueTree findMixerChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree);

    const juce::ValueTree& getInput() const noexcept { return inputTree; }

    void setMixerChannel (const juce::ValueTree&);
    bool isStereo() const { return static_cast<bool> (stereoState.getValue()); }

    /** Follows the visible tab in this instance's node, and lights the key that opens it. */
    void bindTabTree (const juce::ValueTree&);

    // These return null if the input has no such controls.
    virtual InputControls* getInputControls() { return nullptr; }
    RackIndicator* getRackKeys (Rack rack) { return rack == Rack::monitor ? fxMonitor.get() : getPrintKeys(); }

    void paint (juce::Graphics&) override;

    ChannelMeter meter;
    Pan pan;
    Volume volume;

protected:
    BaseChannel (const juce::ValueTree& input, const juce::ValueTree& instanceTree, bool isBuiltInStereo, bool hasMonitorFx);

    virtual RackIndicator* getPrintKeys() = 0;

    /** Places all controls. `section` holds those of the input itself, or is null. The meter gets the height that is left. */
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
