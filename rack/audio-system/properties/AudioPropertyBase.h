#pragma once

#include "rack/audio-system/properties/PropertyAddress.h"

#include <functional>
#include <map>
#include <vector>

namespace Vantor::Rack
{

class AudioPropertyChangeHandler;

/** A property of an interface: caches the value, and calls the handlers that listen to it. Its AudioDevice owns it.
    Message thread.
*/
class AudioPropertyBase
{
public:
    explicit AudioPropertyBase (const PropertyAddress& addressToUse) : address (addressToUse) {}
    virtual ~AudioPropertyBase();

    AudioPropertyBase (const AudioPropertyBase&) = delete;
    AudioPropertyBase& operator= (const AudioPropertyBase&) = delete;

    const PropertyAddress address;

    /** Whether the interface has this property. */
    virtual bool isAvailable() = 0;

    /** The service overrides it to read the value from the interface, and to set isCurrent and available. Returns false
        if the value can't be read.
    */
    virtual bool refresh() = 0;

    /** Called after the interface has changed the value: reads it again and calls the handlers. Does nothing if there
        are none.
    */
    virtual void notifyChangeHandlers();

    /** Makes the next use read the value again. Needed when writing another property changes this one too. */
    void invalidate() noexcept { isCurrent = false; }

protected:
    void refreshUnlessCurrent();

    bool isCurrent = false;
    bool available = false;

private:
    friend class AudioPropertyChangeHandler;

    std::map<AudioPropertyChangeHandler*, std::vector<std::function<void()>>> handlers;
};

}
