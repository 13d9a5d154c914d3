#pragma once

#include "rack/audio-system/AudioDevice.h"

#include <memory>
#include <set>
#include <vector>

namespace Vantor::Rack
{

/** The service through which racks reach interfaces (docs/rack.md). Neither Windows nor Linux has one, so there a rack
    gets no AudioSystem.

    The service derives from this class and owns the devices. Message thread, which also calls the listeners.
*/
class AudioSystem
{
public:
    using Devices = std::vector<AudioDevice*>;

    /** Is told which interfaces come and go. Remove a listener before it is deleted. */
    class Listener
    {
    public:
        virtual ~Listener() = default;

        /** Both lists contain only accepted devices. Removed devices exist until the call returns. */
        virtual void devicesAdded (const Devices& added, const Devices& all) = 0;
        virtual void devicesRemoved (const Devices& removed, const Devices& all) = 0;

        virtual void propertyChanged (AudioPropertyBase& property) { property.notifyChangeHandlers(); }
        virtual bool acceptsDevice (AudioDevice*) { return true; }
        virtual std::shared_ptr<AudioSystem> getAudioSystem() = 0;
    };

    virtual ~AudioSystem() = default;

    /** Tells a new listener at once which devices are present. The first call also starts the service. */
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
