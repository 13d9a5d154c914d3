/*
 * Reads numbers, texts and blocks from a byte range by moving one position towards a fixed end.
 * The reader holds pointers and no copy, so the bytes must outlive it and the blocks taken from
 * it.
 */
#include "glue/sync/ByteReader.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol
{

ByteReader::ByteReader (const void* data, size_t size) noexcept
    : position (static_cast<const uint8_t*> (data)),
      end (position + size)
{
}

uint8_t ByteReader::readByte()
{
    return *take (1);
}

uint32_t ByteReader::readUint32()
{
    return juce::ByteOrder::littleEndianInt (take (4));
}

uint64_t ByteReader::readUint64()
{
    return juce::ByteOrder::littleEndianInt64 (take (8));
}

double ByteReader::readDouble()
{
    const auto bits = readUint64();
    double value;
    std::memcpy (&value, &bits, sizeof (value));
    return value;
}

juce::String ByteReader::readText()
{
    const auto* start = position;
    const auto* terminator = std::find (start, end, uint8_t { 0 });
    const auto length = static_cast<size_t> (terminator - start);
    // The terminator is skipped but is not part of the text: 41 42 00 07 gives "AB" and leaves 07
    // to read.
    position = terminator == end ? end : terminator + 1;

    const auto* text = reinterpret_cast<const char*> (start);
    const auto intLength = static_cast<int> (length); // no frame and no inflated data is longer

    // The framework can read past the end of invalid UTF-8.
    if (! juce::CharPointer_UTF8::isValidString (text, intLength))
        return textOfBytes (start, length);

    return juce::String::fromUTF8 (text, intLength);
}

ByteReader ByteReader::readBlock (size_t size)
{
    return { take (size), size };
}

const uint8_t* ByteReader::take (size_t size)
{
    // Comparing with the bytes left, before moving, avoids a pointer overflow for a huge size and
    // leaves the position unchanged on failure.
    if (size > getNumBytesLeft())
        throw std::logic_error ("Decoder unexpected end of data");

    const auto* taken = position;
    position += size;
    return taken;
}

juce::String textOfBytes (const void* data, size_t size)
{
    const auto* bytes = static_cast<const uint8_t*> (data);
    juce::MemoryOutputStream text (size + 1);

    // Byte E9 becomes the character U+00E9, which takes two bytes in UTF-8, so the text can
    // outgrow the initial capacity.
    for (size_t i = 0; i < size; ++i)
        text.appendUTF8Char (bytes[i]);

    return text.toUTF8();
}

}
