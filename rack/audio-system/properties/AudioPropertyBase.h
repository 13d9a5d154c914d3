#pragma once

#include "rack/audio-system/properties/PropertyAddress.h"

#include <functional>
#include <map>
#include <vector>

namespace Vantor::Rack
{

class AudioPropertyChangeHandler;

/** A value of an interface, cached, and those who listen to it. Its AudioDevice owns it. Message thread. */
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

    /** The service reads the value from the interface here, and sets the two flags. False when it can't. */
    virtual bool refresh() = 0;

    /** The interface's value has changed: reads it anew and calls the handlers, if there are any. */
    virtual void notifyChangeHandlers();

    /** For a writer who knows that the interface's value has moved: the next use reads it anew. */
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
