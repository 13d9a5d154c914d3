#pragma once

#include <functional>
#include <set>

namespace Vantor::Rack
{

class AudioPropertyBase;

/** A base or a member of classes that listen to an interface's properties. Either side can end first. Message thread. */
class AudioPropertyChangeHandler
{
public:
    AudioPropertyChangeHandler() = default;

    /** Its owner should have stopped listening: otherwise that is done here, and reported. */
    virtual ~AudioPropertyChangeHandler();

    AudioPropertyChangeHandler (const AudioPropertyChangeHandler&) = delete;
    AudioPropertyChangeHandler& operator= (const AudioPropertyChangeHandler&) = delete;

    /** Adds a callback for the changes that the interface reports. Both ignore a null property. */
    void listenTo (AudioPropertyBase*, std::function<void()> callback);
    void stopListening (AudioPropertyBase*);

    void stopListeningToAll();

private:
    std::set<AudioPropertyBase*> propList;
};

}
