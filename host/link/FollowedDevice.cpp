#include "host/link/FollowedDevice.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InterfaceModels.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Mirel
{

namespace
{

constexpr struct
{
    int model;
    bool isSupported;
    const char* fakeType; // the node type of the copy, by which windows recognise an unplugged interface
} models[] = {
    { .model = InterfaceModel::corvaneDesktop, .isSupported = true, .fakeType = "cdFake" },
    { .model = InterfaceModel::pellin, .isSupported = false, .fakeType = "pelliniOSFake" },
    { .model = InterfaceModel::dalV2, .isSupported = false, .fakeType = "dal2Fake" },
    { .model = InterfaceModel::tamsel, .isSupported = false, .fakeType = "tamselFake" },
    { .model = InterfaceModel::pellin3, .isSupported = true, .fakeType = "pellin3Fake" },
    { .model = InterfaceModel::skarn, .isSupported = true, .fakeType = "skarnFake" },
    { .model = InterfaceModel::corvaneImmersive, .isSupported = true },
};

const auto* findModel (const juce::ValueTree& device)
{
    const auto* const found = std::find_if (std::begin (models), std::end (models), [&] (const auto& row) { return row.model == GlueTree::getModel (device); });
    return found != std::end (models) ? found : nullptr;
}

bool isFakeDeviceName (const juce::ValueTree& device)
{
    return device.getType().toString().contains ("Fake");
}

}

FollowedDevice FollowedDevice::makeDevice (const juce::ValueTree& device)
{
    if (! device.isValid())
        return {};

    // The control application's own tree can contain fake devices too.
    if (isFakeDeviceName (device))
        return copyAsFake (device);

    const auto* const model = findModel (device);
    return model != nullptr && model->isSupported ? FollowedDevice (Type::real, device) : FollowedDevice (Type::unsupported, {});
}

FollowedDevice FollowedDevice::makeFake() const
{
    return tree.isValid() ? copyAsFake (tree) : FollowedDevice();
}

FollowedDevice FollowedDevice::copyAsFake (const juce::ValueTree& device)
{
    const auto* const model = findModel (device);

    if (model == nullptr || model->fakeType == nullptr)
        return { Type::fake, {} };

    juce::ValueTree copy (model->fakeType);
    copy.copyPropertiesAndChildrenFrom (device, nullptr);
    return { Type::fake, copy };
}

juce::ValueTree FollowedDevice::getHwinTree() const
{
    return tree.getChildWithName (Id::hwin);
}

juce::ValueTree FollowedDevice::getFxChannelTree (int inputIndex) const
{
    return getHwinTree().getChildWithName ("hwin" + juce::String (inputIndex)).getChildWithName (Id::FX);
}

bool FollowedDevice::isChannelAvailable (ChannelReference channel) const
{
    return getHwinTree().getChild (channel.index).getProperty (Id::isAvailable, true);
}

ChannelReference FollowedDevice::findServedChannel (int instanceNumber) const
{
    const auto mixer = tree.getChildWithName (Id::mixers).getChildWithName (Id::mixer0);
    const auto channel = mixer.getChildWithName (Id::channels).getChildWithName ("channel" + juce::String (instanceNumber));

    if (! channel.isValid())
        return {};

    return { instanceNumber, channel[Id::isStereo] && instanceNumber % 2 == 0 }; // pairs begin at even channels
}

}
