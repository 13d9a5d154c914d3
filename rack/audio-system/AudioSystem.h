#pragma once

#include "rack/audio-system/AudioDevice.h"

#include <memory>
#include <set>
#include <vector>

namespace Vantor::Rack
{

/** The root of the service through which a rack reaches interfaces (docs/rack.md). The service derives from it, owns
    the devices, and makes all its calls on the message thread. Neither Windows nor Linux has one.
*/
class AudioSystem
{
public:
    using Devices = std::vector<AudioDevice*>;

    class Listener
    {
    public:
        virtual ~Listener() = default;

        /** The lists hold only devices that it accepts. Those that are removed live until the call returns. */
        virtual void devicesAdded (const Devices& added, const Devices& all) = 0;
        virtual void devicesRemoved (const Devices& removed, const Devices& all) = 0;

        virtual void propertyChanged (AudioPropertyBase& property) { property.notifyChangeHandlers(); }
        virtual bool acceptsDevice (AudioDevice*) { return true; }
        virtual std::shared_ptr<AudioSystem> getAudioSystem() = 0;
    };

    virtual ~AudioSystem() = default;

    /** A new listener hears at once of the devices that are there. The first call starts the service. */
    void addListener (Listener*);
    void removeListener (Listener* listener) { listeners.erase (listener); }

    virtual Devices getDevices() = 0;

protected:
    virtual void start() = 0;

    static Devices acceptedBy (Listener&, Devices);

    std::set<Listener*> listeners;

private:
    bool isNotStarted = true;
};

}
