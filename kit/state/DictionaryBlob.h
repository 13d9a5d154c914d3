#pragma once

#include "kit/state/Encodable.h"

#include <juce_core/juce_core.h>

#include <optional>

/** Converts between dictionaries and the bytes of files and DAW states. Nothing here throws. */
namespace Vantor
{

/** Returns nullptr if the data are damaged or hold no dictionary. */
[[nodiscard]] std::unique_ptr<EncodableDictionary> readDictionary (const void* data, std::size_t size);

juce::MemoryBlock writeDictionary (const EncodableDictionary&);

/** Returns the double under this key. A value that is not finite, or would not be as a float, counts as missing. */
std::optional<double> findFiniteNumber (const EncodableDictionary&, const std::string& key);

}
