/*
 * Keeps one device selected for an application while devices come and go in the shared tree.
 * Arrivals and removals lead to updateDeviceSelection, which gathers the matching candidates and
 * then asks the chooser or searches by itself. A name written to the property "selectedDevice"
 * arrives through selectDevice instead. Both ways end in selectDeviceTree, which updates the
 * description, the property and the hook in that order.
 */
#include "glue/link/SingleDeviceGlueApp.h"

#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Vantor
{

namespace
{

// A local static is built on first use, so a filter can be set even while other statics are being
// initialised.
SingleDeviceGlueApp::DeviceFilter& defaultDeviceFilter()
{
    static SingleDeviceGlueApp::DeviceFilter filter;
    return filter;
}

// A ValueTree is a handle to a shared node, so this clears the property in the caller's tree too.
juce::ValueTree withNoDeviceSelected (juce::ValueTree applicationTree)
{
    applicationTree.setProperty (Id::selectedDevice, juce::String(), nullptr);
    return applicationTree;
}

}

SingleDeviceGlueApp::SingleDeviceGlueApp (juce::ValueTree applicationTree, juce::String path)
    : GlueApp (withNoDeviceSelected (std::move (applicationTree)), std::move (path))
{
}

void SingleDeviceGlueApp::setDeviceFilter (DeviceFilter filter) { deviceFilter = std::move (filter); }
void SingleDeviceGlueApp::setDefaultDeviceFilter (DeviceFilter filter) { defaultDeviceFilter() = std::move (filter); }
void SingleDeviceGlueApp::setDeviceChooser (DeviceChooser chooser) { deviceChooser = std::move (chooser); }

void SingleDeviceGlueApp::selectedDeviceChanged() {}
void SingleDeviceGlueApp::filterDeviceCandidates (std::vector<juce::ValueTree>&) {}

void SingleDeviceGlueApp::deviceAdded (juce::ValueTree device) { updateDeviceSelection (true, device); }
void SingleDeviceGlueApp::deviceRemoved (juce::ValueTree device) { updateDeviceSelection (false, device); }

void SingleDeviceGlueApp::devicesReplaced()
{
    // A device that is still there is selected again when it is announced.
    if (getSelectedDevice().isValid()
        && ! matchesDevice (getRootTree().getChildWithName (Id::dev).getChildWithName (getSelectedDevice().getType())))
        selectDeviceTree ({});
}

void SingleDeviceGlueApp::selectDevice (const juce::String& deviceName)
{
    const auto devices = getRootTree().getChildWithName (Id::dev);

    // This also ends the recursion: selectDeviceTree writes the property, whose listener calls
    // here again with the name that is already selected.
    if (! devices.isValid() || getSelectedDevice().getType().toString() == deviceName)
        return;

    // An unknown name gives an invalid tree and so clears the selection, like an empty one.
    selectDeviceTree (deviceName.isEmpty() ? juce::ValueTree() : devices.getChildWithName (deviceName));
}

bool SingleDeviceGlueApp::matchesDevice (const juce::ValueTree& device) const
{
    const auto& filter = deviceFilter != nullptr ? deviceFilter : defaultDeviceFilter();
    return device.isValid() && filter != nullptr && filter (device);
}

void SingleDeviceGlueApp::selectDeviceTree (const juce::ValueTree& device)
{
    // Thrown before the description changes, so the device followed until now stays.
    if (device.isValid() && ! matchesDevice (device))
        throw std::logic_error ("Trying to select a device which does not match !");

    // Must precede the property, since listeners to the property compare its name with this
    // description.
    deviceDescription = DeviceDescription (device);

    auto tree = getAppTree();
    tree.setProperty (Id::selectedDevice, device.getType().toString(), nullptr);
    selectedDeviceChanged();
}

void SingleDeviceGlueApp::updateDeviceSelection (bool wasAdded, const juce::ValueTree& device)
{
    const auto devices = getRootTree().getChildWithName (Id::dev);
    const auto& selectedDevice = getSelectedDevice();

    if (! devices.isValid() || ! matchesDevice (device))
        return;

    std::vector<juce::ValueTree> candidates;

    // After a removal the removed node does not count, even if it were still listed.
    for (const auto& candidate : devices)
        if (matchesDevice (candidate) && (wasAdded || candidate != device))
            candidates.push_back (candidate);

    filterDeviceCandidates (candidates);

    if (candidates.empty())
    {
        selectDeviceTree ({});
    }
    else if (deviceChooser != nullptr)
    {
        const auto chosen = deviceChooser (candidates);

        // A chooser that returns the present device causes no new selection and no call of the
        // hook.
        if (chosen.isValid() && chosen != selectedDevice)
            selectDeviceTree (chosen);
    }
    else if (wasAdded && selectedDevice.isValid())
    {
        // The control application replaces a device's node by a new one of the same name.
        if (device.getType() == selectedDevice.getType())
            selectDeviceTree (device);
    }
    else if (std::find (candidates.begin(), candidates.end(), selectedDevice) == candidates.end())
    {
        // Reached when nothing is selected or the selected node is gone. With A selected, the
        // arrival of B changes nothing; when A leaves, B is considered here. An invalid result
        // clears the selection.
        selectDeviceTree (searchDevice (candidates, device));
    }
}

juce::ValueTree SingleDeviceGlueApp::searchDevice (const std::vector<juce::ValueTree>& candidates,
                                                   const juce::ValueTree& changedDevice) const
{
    const auto& app = getAppTree();
    const bool hostIsKestrel = app[Id::hostIsKestrel];
    const auto wanted = app[Id::selectedDevice].toString();

    // A VantorKestrel2 application may choose if its property is empty or names the changed
    // device: with "A" stored, the removal of A permits a search, but the arrival of B does not.
    // Other applications may choose unless hostIsKestrel is set.
    const auto mayChoose = app.hasType (Id::VantorKestrel2)
                               ? wanted.isEmpty() || wanted == changedDevice.getType().toString()
                               : ! hostIsKestrel;

    if (! mayChoose)
        return {};

    // Interfaces with fixed print racks are left to the plug-ins inside the control application.
    const auto usable = std::find_if (candidates.begin(), candidates.end(), [&] (const auto& candidate) {
        // Matched again because an override of filterDeviceCandidates can alter the list freely.
        // The first usable candidate wins.
        return matchesDevice (candidate) && (hostIsKestrel || ! DeviceDescription (candidate).lists.fixedPrintFx);
    });

    return usable != candidates.end() ? *usable : juce::ValueTree();
}

}
