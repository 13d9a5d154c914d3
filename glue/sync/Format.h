#pragma once

#include <cstddef>
#include <cstdint>

/** The layout of the link's messages. One message is a frame:

        header byte      type in bits 0-4, path-key flag in bit 5, size mask in bits 6-7
        payload size     1, 2 or 4 bytes, by the size mask
        checksum         of all the bytes so far
        payload
        checksum         of the payload

    Numbers are little-endian; texts are UTF-8 and end with a zero byte.
*/
namespace Vantor::ValueTreeSyncProtocol
{

enum class MessageType : uint8_t
{
    getEntireTree = 1, // empty
    setTree = 2, // path, compressed tree
    setProperty = 3, // property type, path or key index, value
    deleteItem = 4, // path
    setEntireTree = 6, // compressed tree
    command = 7, // text
    meterData = 8, // name, records
    setKeys = 9, // compressed: base path, then pairs of key index and path
    moveChild = 10 // path of the parent, old index, new index
};

enum class PropertyType : uint8_t
{
    Int32 = 1,
    Int64 = 2,
    Bool = 3,
    Double = 4,
    String = 5,
    Binary = 6 // everything up to the payload's end
};

constexpr uint8_t typeBits = 0x1f;
constexpr uint8_t pathKeyBit = 0x20;
constexpr uint8_t sizeMaskBits = 0xc0;

constexpr size_t smallestFrame = 4;
constexpr size_t meterRecordSize = 12;

/** Whether the number names a type of message. */
bool isMessageType (uint8_t number) noexcept;

/** The size mask (0x00, 0x40 or 0x80) of the narrowest size field that holds the payload's size.
    Throws std::logic_error for 4 GB and more. */
uint8_t sizeMaskForSize (uint64_t payloadSize);

/** The length of the frame that the encoder makes for a payload of this size. */
uint64_t totalMessageSize (uint64_t payloadSize);

/** The bytes in front of the payload; 0 for a mask that doesn't exist. */
size_t headerSizeForSizeMask (uint8_t sizeMask) noexcept;

/** Reads the size field. It must hold as many bytes as the mask says. */
uint64_t extractPayLoadSize (const void* sizeField, uint8_t sizeMask);

/** Polynomial 0x07, from 0, most significant bit first. */
uint8_t crc8 (const void* data, size_t size) noexcept;

}
