/*
 * Chooses the narrowest size field for a payload, derives the lengths of header and frame from it,
 * and reads the size back by the same mask. Checksums come from a table built at compile time.
 */
#include "glue/sync/Format.h"

#include <array>
#include <stdexcept>
#include <string>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

// Entry i is the checksum of the single byte i, so crc8 needs one lookup per byte.
constexpr std::array<uint8_t, 256> makeCrcTable()
{
    std::array<uint8_t, 256> table {};

    for (size_t i = 0; i < table.size(); ++i)
    {
        auto crc = static_cast<uint8_t> (i);

        // For i = 1, seven shifts give 0x80; the eighth pushes that bit out and folds in the
        // polynomial, giving 0x07.
        for (int bit = 0; bit < 8; ++bit)
            crc = static_cast<uint8_t> ((crc << 1) ^ ((crc & 0x80) != 0 ? 0x07 : 0x00));

        table[i] = crc;
    }

    return table;
}

constexpr auto crcTable = makeCrcTable();

}

bool isMessageType (uint8_t number) noexcept
{
    return number >= 1 && number <= 10 && number != 5;
}

uint8_t sizeMaskForSize (uint64_t payloadSize)
{
    if (payloadSize <= 0xff)
        return 0x00;

    if (payloadSize <= 0xffff)
        return 0x40;

    if (payloadSize <= 0xffffffff)
        return 0x80;

    throw std::logic_error ("ValueTreeSyncProtocol::sizeMaskForSize Unsupported size:" + std::to_string (payloadSize));
}

uint64_t totalMessageSize (uint64_t payloadSize)
{
    // 300 bytes need mask 0x40 and a header of 4, so the frame has 4 + 300 + 1 = 305.
    return headerSizeForSizeMask (sizeMaskForSize (payloadSize)) + payloadSize + 1;
}

size_t headerSizeForSizeMask (uint8_t sizeMask) noexcept
{
    switch (sizeMask)
    {
        case 0x00:
            return 3;
        case 0x40:
            return 4;
        case 0x80:
            return 6;
        default:
            return 0;
    }
}

uint64_t extractPayLoadSize (const void* sizeField, uint8_t sizeMask)
{
    const auto headerSize = headerSizeForSizeMask (sizeMask);

    if (headerSize == 0)
        throw std::logic_error ("extractPayLoadSize, unknown sizeMask");

    const auto* bytes = static_cast<const uint8_t*> (sizeField);
    uint64_t size = 0;

    // Without type byte and checksum, headerSize - 2 is the field's width. The highest byte comes
    // last: 2c 01 gives 0x012c = 300.
    for (auto i = headerSize - 2; i > 0; --i)
        size = (size << 8) | bytes[i - 1];

    return size;
}

uint8_t crc8 (const void* data, size_t size) noexcept
{
    const auto* bytes = static_cast<const uint8_t*> (data);
    uint8_t crc = 0;

    for (size_t i = 0; i < size; ++i)
        crc = crcTable[crc ^ bytes[i]];

    return crc;
}

}
