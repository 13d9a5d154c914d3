#pragma once

#include "glue/device/InterfaceModels.h"
#include "host/model/HostModel.h"

#include <array>
#include <map>
#include <vector>

namespace Vantor::Gallery
{

/** Stands in for an instance of VantorMirel, so that its views open alone: an interface without its rules, and a link that is
    made at once. Whoever changes a setting below sends the change message.
*/
class HostFixture final : public Mirel::HostModel
{
public:
    struct Setup
    {
        int model = InterfaceModel::corvaneDesktop; // the interface's model; 0 for no interface
        int linkValue = 1; // the first input
        int visibleTab = monitorTab;
    };

    explicit HostFixture (Setup);

    /** Appends slots with these effect types, and shows the last. */
    void addEffects (Mirel::Rack, const std::vector<int>& effectTypes) const;

    juce::ValueTree root, application, device;

    bool isReal = true, isChanging = false;
    std::vector<Mirel::ChannelReference> channelsOfOthers;
    juce::Array<juce::PluginDescription> installedEffects;
    std::map<int, Mirel::HostedPlugin::Ptr> plugins; // by slot, for both racks
    Mirel::LoadFailure loadFailure = Mirel::LoadFailure::none;
    int numChannels = 2, numOpenGestures = 0;
    std::array<float, 2> peaks {}; // the peaks before and after the rack; reading the left channel resets them

    //==============================================================================
    juce::ValueTree getAppTree() const override { return application; }
    juce::ValueTree getDeviceTree() const override { return device; }
    bool isRealSupportedDevice() const override { return isReal && device.isValid(); }
    const DeviceDescription& getDeviceDescription() const override { return description; }

    bool isChangingLink() const override { return isChanging; }
    void linkChannel (Mirel::ChannelReference) override;
    bool isChannelAvailable (Mirel::ChannelReference) const override;
    bool isChannelLinked (Mirel::ChannelReference) const override;

    void applyTransitionState (bool isInTransition) override;
    juce::Array<juce::PluginDescription> getInstalledEffects() const override { return installedEffects; }
    Mirel::HostedPlugin::Ptr getPlugin (Mirel::Rack, int slotIndex) const override;
    Mirel::LoadFailure getLoadFailure (Mirel::Rack, int) const override { return loadFailure; }

    void setTrim (Trim, float db) override;
    void beginTrimGesture (Trim) override { ++numOpenGestures; }
    void endTrimGesture (Trim) override { --numOpenGestures; }
    int getNumChannels() const override { return numChannels; }
    float takePeak (Trim, int channel) override;

private:
    DeviceDescription description;
};

}
