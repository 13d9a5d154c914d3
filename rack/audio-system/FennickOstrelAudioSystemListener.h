#pragma once

#include "rack/audio-system/AudioSystem.h"

namespace Vantor::Rack
{

/** A listener that accepts only the interfaces which can run the rack's effects. */
class FennickOstrelAudioSystemListener : public AudioSystem::Listener
{
public:
    using Devices = AudioSystem::Devices;

    bool acceptsDevice (AudioDevice*) override;
    void devicesAdded (const Devices&, const Devices& all) override { devicesChanged (all); }
    void devicesRemoved (const Devices&, const Devices& all) override { devicesChanged (all); }

    virtual void devicesChanged (const Devices& /*all*/) {}
};

}
