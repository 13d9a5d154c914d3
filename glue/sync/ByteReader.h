#pragma once

#include <juce_core/juce_core.h>

#include <cstdint>

namespace Vantor::ValueTreeSyncProtocol
{

/** Reads untrusted bytes with bounds checks: reading past the end throws std::logic_error. */
class ByteReader
{
public:
    ByteReader (const void* data, size_t size) noexcept;

    size_t getNumBytesLeft() const noexcept { return static_cast<size_t> (end - position); }
    const void* getPosition() const noexcept { return position; }

    uint8_t readByte();
    uint32_t readUint32();
    uint64_t readUint64();
    double readDouble();

    /** Reads up to a zero byte or the end. Invalid UTF-8 is read as one character per byte. */
    juce::String readText();

    /** Returns a reader for the next bytes, and skips them. */
    ByteReader readBlock (size_t size);

private:
    const uint8_t* take (size_t size);

    const uint8_t* position;
    const uint8_t* end;
};

/** Converts bytes to a text with one character per byte. */
juce::String textOfBytes (const void* data, size_t size);

}
