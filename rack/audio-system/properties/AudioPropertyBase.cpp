#include "rack/audio-system/properties/AudioPropertyBase.h"

#include "rack/audio-system/properties/AudioPropertyChangeHandler.h"

namespace Vantor::Rack
{

AudioPropertyBase::~AudioPropertyBase()
{
    while (! handlers.empty())
        handlers.begin()->first->stopListening (this);
}

void AudioPropertyBase::notifyChangeHandlers()
{
    if (handlers.empty())
        return;

    invalidate();

    if (! refresh())
        return;

    // A callback may add others and delete any handler, so the loop runs over a copy.
    for (const auto atTheStart = handlers; const auto& [handler, callbacks] : atTheStart)
        for (const auto& callback : callbacks)
            if (handlers.contains (handler))
                callback();
}

void AudioPropertyBase::refreshUnlessCurrent()
{
    if (! isCurrent)
        refresh();
}

}
