#pragma once

#include <juce_core/juce_core.h>

#include <cstdint>

namespace Vantor::ValueTreeSyncProtocol
{

/** Reads bytes that come from outside, and never past their end: whatever is missing throws std::logic_error. */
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

    /** Up to the zero byte, or to the end. Text that is no valid UTF-8 is taken byte by byte. */
    juce::String readText();

    /** Hands out a part to be read on its own, and goes on behind it. */
    ByteReader readBlock (size_t size);

private:
    const uint8_t* take (size_t size);

    const uint8_t* position;
    const uint8_t* end;
};

/** A text whose characters have the bytes' values. */
juce::String textOfBytes (const void* data, size_t size);

}
