#pragma once

#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <initializer_list>
#include <memory>
#include <utility>

namespace Vantor::Test
{

inline juce::MemoryBlock blobOf (const Encodable& value)
{
    juce::MemoryBlock blob (value.encodedSize());
    value.writeInPlace (static_cast<std::uint8_t*> (blob.getData()), blob.getSize());
    return blob;
}

/** An effect as older racks and presets store it, with these parameters under their keys. */
inline std::unique_ptr<EncodableDictionary> legacyEffect (std::initializer_list<std::pair<const char*, double>> values)
{
    auto parameters = std::make_unique<EncodableDictionary>();

    for (const auto& [key, value] : values)
        parameters->setDouble (key, value);

    auto effect = std::make_unique<EncodableDictionary>();
    effect->set ("FXParameterDict", std::move (parameters));
    return effect;
}

/** A preset file as older versions wrote them. */
inline juce::MemoryBlock legacyPreset (std::initializer_list<std::pair<const char*, double>> values)
{
    return blobOf (*legacyEffect (values));
}

}
