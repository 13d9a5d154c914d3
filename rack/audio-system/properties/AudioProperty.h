#pragma once

#include "kit/state/Encodable.h"
#include "rack/audio-system/properties/AudioPropertyBase.h"

#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

namespace Vantor::Rack
{

struct minMaxRange
{
    double minimum = 0.0;
    double maximum = 0.0;
};

/** A property with its cached value. The service derives from it to read and write the interface. Message thread. */
template <typename Value>
class AudioProperty : public AudioPropertyBase
{
public:
    using AudioPropertyBase::AudioPropertyBase;

    bool refresh() override { return false; }

    bool isAvailable() override
    {
        refreshUnlessCurrent();
        return available;
    }

    virtual const Value& getValue()
    {
        refreshUnlessCurrent();
        return value;
    }

    /** Sets the value without calling the change handlers. */
    virtual void setValue (Value newValue)
    {
        refreshUnlessCurrent();
        value = std::move (newValue);
    }

    /** Only for a DictionaryProperty: returns its content, which can be null or something other than a dictionary. */
    const Encodable* currentValue() { return getValue().get(); }

protected:
    Value value {};
};

using DictionaryProperty = AudioProperty<std::unique_ptr<Encodable>>;

//==============================================================================
// These functions treat a null property as one that the interface doesn't have.

inline bool isAvailable (AudioPropertyBase* property)
{
    return property != nullptr && property->isAvailable();
}

template <typename Value>
std::optional<Value> readProperty (AudioProperty<Value>* property)
{
    return isAvailable (property) ? std::optional (property->getValue()) : std::nullopt;
}

/** Returns the property's dictionary, or null if it contains none. The dictionary exists until the next use of the
    property.
*/
inline const EncodableDictionary* readProperty (DictionaryProperty* property)
{
    return isAvailable (property) ? dynamic_cast<const EncodableDictionary*> (property->currentValue()) : nullptr;
}

template <typename Value>
void writeProperty (AudioProperty<Value>* property, std::type_identity_t<Value> newValue)
{
    if (isAvailable (property))
        property->setValue (std::move (newValue));
}

}
