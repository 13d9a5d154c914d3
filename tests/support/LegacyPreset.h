#pragma once

#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <initializer_list>
#include <utility>

namespace Vantor::Test
{

/** A preset file as older versions wrote them, with these parameters under their keys. */
inline juce::MemoryBlock legacyPreset (std::initializer_list<std::pair<const char*, double>> values)
{
    auto parameters = std::make_unique<EncodableDictionary>();

    for (const auto& [key, value] : values)
        parameters->setDouble (key, value);

    EncodableDictionary effect;
    effect.set ("FXParameterDict", std::move (parameters));

    juce::MemoryBlock blob (effect.encodedSize());
    effect.writeInPlace (static_cast<std::uint8_t*> (blob.getData()), blob.getSize());
    return blob;
}

}
