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

/** One interface, which owns its properties and channel groups. The service derives from it. Message thread. */
class AudioDevice
{
public:
    virtual ~AudioDevice() = default;

    /** The property that contains the model's name. */
    virtual AudioProperty<std::string>* getNameProperty() = 0;

    virtual std::vector<AudioChannelGroup*> getChannelGroups() = 0;

    /** Creates the channels of a group, in the order of their indexes. AudioChannelGroup calls it and keeps them. */
    virtual std::vector<std::unique_ptr<AudioChannel>> getChannels (int groupId) = 0;

    /** Returns the channels of the first group. The rack uses no others. */
    std::vector<AudioChannel*> getChannelsOfFirstGroup();

    /** Returns a property, which the service creates at its first use. Throws an AudioException if the service can't
        create it with this type of value. Returns null if it was created earlier with another type.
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

    /** Like getProperty, but returns null instead of throwing. The rack only uses this function. */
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
    /** Creates a property with the type of value that its selector stands for, or returns null if it can't. */
    virtual std::unique_ptr<AudioPropertyBase> createProperty (const PropertyAddress&) = 0;

private:
    std::map<PropertyAddress, std::unique_ptr<AudioPropertyBase>> properties;
};

}
