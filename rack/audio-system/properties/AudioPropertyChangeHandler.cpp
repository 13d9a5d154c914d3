/*
 * Keeps two records of each registration in step, the handler's set of properties and the
 * property's map of callbacks, so that whichever object is deleted first can remove itself from
 * the other.
 */
#include "rack/audio-system/properties/AudioPropertyChangeHandler.h"

#include "rack/audio-system/properties/AudioPropertyBase.h"

#include <iostream>
#include <utility>

namespace Vantor::Rack
{

AudioPropertyChangeHandler::~AudioPropertyChangeHandler()
{
    if (! propList.empty())
        std::cout << "_propList\n";

    stopListeningToAll();
}

void AudioPropertyChangeHandler::listenTo (AudioPropertyBase* property, std::function<void()> callback)
{
    if (property == nullptr)
        return;

    propList.insert (property);
    property->handlers[this].push_back (std::move (callback));
}

void AudioPropertyChangeHandler::stopListening (AudioPropertyBase* property)
{
    // A null or unknown property isn't in the set, so it is never dereferenced.
    if (propList.erase (property) > 0)
        property->handlers.erase (this);
}

void AudioPropertyChangeHandler::stopListeningToAll()
{
    while (! propList.empty())
        stopListening (*propList.begin());
}

}
