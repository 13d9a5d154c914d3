#include "host/link/FollowedDevice.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"

namespace Vantor::Mirel
{

namespace
{

const InterfaceTraits::Row& traitsOf (const juce::ValueTree& device)
{
    return InterfaceTraits::find (GlueTree::getModel (device));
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

    return traitsOf (device).isSupported ? FollowedDevice (Type::real, device) : FollowedDevice (Type::unsupported, {});
}

FollowedDevice FollowedDevice::makeFake() const
{
    return tree.isValid() ? copyAsFake (tree) : FollowedDevice();
}

FollowedDevice FollowedDevice::copyAsFake (const juce::ValueTree& device)
{
    const auto* const fakeType = traitsOf (device).fakeType;

    if (fakeType == nullptr)
        return { Type::fake, {} };

    juce::ValueTree copy (fakeType);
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
