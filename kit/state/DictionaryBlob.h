#pragma once

#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <optional>

/** The border between dictionaries and the bytes of files and DAWs. Nothing here throws. */
namespace Vantor
{

/** Null when the data are no dictionary, or damaged. */
[[nodiscard]] std::unique_ptr<EncodableDictionary> readDictionary (const void* data, std::size_t size);

juce::MemoryBlock writeDictionary (const EncodableDictionary&);

/** The double under this key. One that is not finite, also as a float, counts as missing. */
std::optional<double> findFiniteNumber (const EncodableDictionary&, const std::string& key);

}
