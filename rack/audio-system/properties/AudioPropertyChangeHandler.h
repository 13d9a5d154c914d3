#pragma once

#include <functional>
#include <set>

namespace Vantor::Rack
{

class AudioPropertyBase;

/** Listens to properties of an interface, as a base or a member of the class that needs to know of changes. Handlers
    and properties can be deleted in any order. Message thread.
*/
class AudioPropertyChangeHandler
{
public:
    AudioPropertyChangeHandler() = default;

    /** The owner should call stopListeningToAll first. Otherwise the destructor does, and prints a line about it. */
    virtual ~AudioPropertyChangeHandler();

    AudioPropertyChangeHandler (const AudioPropertyChangeHandler&) = delete;
    AudioPropertyChangeHandler& operator= (const AudioPropertyChangeHandler&) = delete;

    /** The callback is called whenever the interface reports a change. Both functions ignore a null property. */
    void listenTo (AudioPropertyBase*, std::function<void()> callback);
    void stopListening (AudioPropertyBase*);

    void stopListeningToAll();

private:
    std::set<AudioPropertyBase*> propList; // the properties with callbacks of this handler
};

}
