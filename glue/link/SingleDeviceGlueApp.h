#pragma once

#include "glue/device/DeviceDescription.h"
#include "glue/link/GlueApp.h"

#include <functional>
#include <vector>

namespace Vantor
{

/** An application that follows one interface among those of the shared tree: the base of every processor.

    The name of the device's node stands in the property "selectedDevice" of the application's own tree. Without
    any device filter, its own or that of the process, an application follows no device.
*/
class SingleDeviceGlueApp : public GlueApp
{
public:
    /** Filters outlive processors and must not refer to one. */
    using DeviceFilter = std::function<bool (juce::ValueTree)>;
    using DeviceChooser = std::function<juce::ValueTree (std::vector<juce::ValueTree>)>;

    SingleDeviceGlueApp (juce::ValueTree applicationTree, juce::String attachmentPath);

    /** Decides which devices this application may follow. Set it in the constructor. */
    void setDeviceFilter (DeviceFilter filter);

    /** The filter for the applications of this process that have none of their own. */
    static void setDefaultDeviceFilter (DeviceFilter filter);

    /** Replaces the search among the devices that pass the filter; an invalid answer changes nothing. */
    void setDeviceChooser (DeviceChooser chooser);

    /** The node of the device that is followed, invalid while there is none. */
    const juce::ValueTree& getSelectedDevice() const noexcept { return deviceDescription.device; }

    /** Describes the followed device as it was when it was selected. */
    const DeviceDescription& getDeviceDescription() const noexcept { return deviceDescription; }

    void selectDevice (const juce::String& deviceName) override;
    void devicesReplaced() override;
    void deviceAdded (juce::ValueTree device) override;
    void deviceRemoved (juce::ValueTree device) override;

    /** Called after every selection, also when nothing is selected any more. */
    virtual void selectedDeviceChanged();

    /** An override can remove devices from the candidates of a search. */
    virtual void filterDeviceCandidates (std::vector<juce::ValueTree>& candidates);

private:
    bool matchesDevice (const juce::ValueTree& device) const;
    void selectDeviceTree (const juce::ValueTree& device);
    void updateDeviceSelection (bool wasAdded, const juce::ValueTree& device);
    juce::ValueTree searchDevice (const std::vector<juce::ValueTree>& candidates, const juce::ValueTree& changedDevice) const;

    DeviceFilter deviceFilter;
    DeviceChooser deviceChooser;
    DeviceDescription deviceDescription;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (SingleDeviceGlueApp)
};

}
