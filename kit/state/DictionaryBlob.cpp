/*
 * Bridges raw bytes and dictionaries: reading goes through Encodable, which reports damage by
 * throwing, and turns a throw or a root of another type into an empty pointer, while writing sizes
 * the block exactly before filling it.
 */
#include "kit/state/DictionaryBlob.h"

#include <cmath>

namespace Vantor
{

std::unique_ptr<EncodableDictionary> readDictionary (const void* data, std::size_t size)
{
    try
    {
        auto value = Encodable::createFromDataBlob (static_cast<const std::uint8_t*> (data), size);

        // The tag check must precede the static_cast and release(); a value of another type stays
        // owned here and is freed.
        if (value != nullptr && value->type == EncodableType_dictionary)
            return std::unique_ptr<EncodableDictionary> (static_cast<EncodableDictionary*> (value.release()));
    }
    catch (...)
    {
    }

    return {};
}

juce::MemoryBlock writeDictionary (const EncodableDictionary& dictionary)
{
    juce::MemoryBlock blob (dictionary.encodedSize());
    dictionary.writeInPlace (static_cast<std::uint8_t*> (blob.getData()), blob.getSize());
    return blob;
}

std::optional<double> findFiniteNumber (const EncodableDictionary& dictionary, const std::string& key)
{
    const auto* number = dictionary.getDouble (key);

    // 1e300, for instance, is finite as a double but not as a float.
    if (number == nullptr || ! std::isfinite (static_cast<float> (number->value)))
        return {};

    return number->value;
}

}
