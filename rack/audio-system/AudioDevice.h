#pragma once

#include "rack/audio-system/AudioException.h"
#include "rack/audio-system/properties/AudioProperty.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Vantor::Rack
{

class AudioChannel;
class AudioChannelGroup;

/** One interface, and the owner of its properties. The service derives from it. Message thread. */
class AudioDevice
{
public:
    virtual ~AudioDevice() = default;

    /** Its value names the model. */
    virtual AudioProperty<std::string>* getNameProperty() = 0;

    virtual std::vector<AudioChannelGroup*> getChannelGroups() = 0;

    /** New objects, in the order of their indexes, for the group to keep. */
    virtual std::vector<std::unique_ptr<AudioChannel>> getChannels (int groupId) = 0;

    /** The channels that the rack knows: those of the first group. */
    std::vector<AudioChannel*> getChannelsOfFirstGroup();

    /** Lets the service create it at its first use, and throws an AudioException if that gives none of this type.
        Null when it is there already with another type.
    */
    template <typename Value>
    AudioProperty<Value>* getProperty (const PropertyAddress& address)
    {
        if (const auto found = properties.find (address); found != properties.end())
            return dynamic_cast<AudioProperty<Value>*> (found->second.get());

        auto created = createProperty (address);
        auto* property = dynamic_cast<AudioProperty<Value>*> (created.get());

        if (property == nullptr)
            throw AudioException ("Property created cast failure\n");

        properties[address] = std::move (created);
        return property;
    }

    /** The same with null in place of an exception. The rack asks only through this. */
    template <typename Value>
    AudioProperty<Value>* findProperty (const PropertyAddress& address)
    {
        try
        {
            return getProperty<Value> (address);
        }
        catch (const std::exception&)
        {
            return nullptr;
        }
    }

protected:
    /** A property of the type that goes with the selector, or null. */
    virtual std::unique_ptr<AudioPropertyBase> createProperty (const PropertyAddress&) = 0;

private:
    std::map<PropertyAddress, std::unique_ptr<AudioPropertyBase>> properties;
};

}
