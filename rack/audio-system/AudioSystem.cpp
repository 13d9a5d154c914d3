#include "rack/audio-system/AudioSystem.h"

#include <utility>

namespace Vantor::Rack
{

void AudioSystem::addListener (Listener* listener)
{
    if (listener == nullptr)
        return;

    if (listeners.insert (listener).second)
        if (const auto devices = acceptedBy (*listener, getDevices()); ! devices.empty())
            listener->devicesAdded (devices, devices);

    if (std::exchange (isNotStarted, false))
        start();
}

AudioSystem::Devices AudioSystem::acceptedBy (Listener& listener, Devices devices)
{
    std::erase_if (devices, [&] (auto* device) { return ! listener.acceptsDevice (device); });
    return devices;
}

}
