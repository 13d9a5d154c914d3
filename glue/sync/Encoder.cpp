/*
 * Builds the frames that Decoder reads. The createMessage functions write a payload, compressed
 * for trees and key tables, and the last buildMessage adds the header and two checksums. The
 * result also carries a descriptor of what the message is about and a send condition; neither is
 * part of the bytes. Values and trees are read while the message is built, so it holds their state
 * at that time.
 */
#include "glue/sync/Encoder.h"

#include "glue/sync/Compression.h"

#include <cstring>
#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol::Encoder
{

namespace
{

constexpr int treeCompressionLevel = 3;
constexpr int keysCompressionLevel = 9;

MessagePointer buildMessage (MessageType type,
                             const juce::MemoryOutputStream& payload,
                             const Descriptor& about,
                             bool hasPathKey)
{
    constexpr auto condition = SendCondition::unlessHeld;
    return Encoder::buildMessage (type, payload.getData(), payload.getDataSize(), about, condition, hasPathKey);
}

// Goes by the type stored in the var, without converting. Void, arrays and objects have no wire
// type and throw, so a property missing from its tree ends here too.
PropertyType propertyTypeOf (const juce::var& value)
{
    if (value.isInt())
        return PropertyType::Int32;

    if (value.isInt64())
        return PropertyType::Int64;

    if (value.isBool())
        return PropertyType::Bool;

    if (value.isDouble())
        return PropertyType::Double;

    if (value.isString())
        return PropertyType::String;

    if (value.isBinaryData())
        return PropertyType::Binary;

    throw std::logic_error ("Vantor::ValueTreeSyncProtocol::Encoder can't encode property type");
}

void writeValue (juce::OutputStream& payload, const juce::var& value, PropertyType type)
{
    switch (type)
    {
        case PropertyType::Int32:
            payload.writeInt (value);
            break;
        case PropertyType::Int64:
            payload.writeInt64 (value);
            break;
        case PropertyType::Bool:
            payload.writeByte (value ? 1 : 0);
            break;
        case PropertyType::Double:
            payload.writeDouble (value);
            break;
        // Written as UTF-8 with a closing zero, which ByteReader::readText looks for.
        case PropertyType::String:
            payload.writeString (value.toString());
            break;

        // Written without a length, so the end of the payload is what marks its end.
        case PropertyType::Binary:
            if (const auto* block = value.getBinaryData())
                payload << *block;
            else
                throw std::logic_error ("Vantor::ValueTreeSyncProtocol::Encoder getBinaryData() returned nullptr");

            break;
    }
}

// The payload is a type byte, the key and the value. With key index 7 and the Int32 value 5 that
// is the type byte, 07 00 00 00 and 05 00 00 00, 9 bytes in all.
template <typename WriteKey>
MessagePointer setProperty (const Descriptor& property, bool hasPathKey, WriteKey&& writeKey)
{
    const auto& value = property.tree[property.name];
    const auto type = propertyTypeOf (value);

    juce::MemoryOutputStream payload;
    payload.writeByte (static_cast<char> (type));
    writeKey (payload);
    writeValue (payload, value, type);
    return buildMessage (MessageType::setProperty, payload, property, hasPathKey);
}

}

MessagePointer createMessage_getEntireTree()
{
    return buildMessage (MessageType::getEntireTree, nullptr, 0, {}, SendCondition::always, true);
}

MessagePointer createMessage_setTree (const juce::String& path, const juce::ValueTree& tree)
{
    if (! tree.isValid())
        throw std::logic_error ("Encoder::createMessage_setTree invalid childTree");

    const auto about = Descriptor::forTree (tree);
    // The added byte copies the closing zero of the path, which separates it from the compressed
    // tree: "a/b" takes 4 bytes.
    juce::MemoryBlock payload (path.toRawUTF8(), path.getNumBytesAsUTF8() + 1);
    compressTree (tree, payload);
    return buildMessage (MessageType::setTree, payload.getData(), payload.getSize(), about, SendCondition::unlessHeld, true);
}

MessagePointer createMessage_setProperty (const juce::String& path, const Descriptor& property)
{
    if (! property.isProperty())
        throw std::logic_error ("Calling createMessage_setProperty with descriptor ");

    return setProperty (property, true, [&] (auto& payload) { payload.writeString (path); });
}

MessagePointer createMessage_setProperty (uint32_t keyIndex, const Descriptor& property)
{
    if (property.name.isValid() && property.childTree.isValid())
        throw std::logic_error ("Calling createMessage_setProperty with descriptor that is not a property!");

    if (! property.isProperty())
        throw std::logic_error ("Calling createMessage_setProperty with invalid descriptor!");

    // Passing false leaves the path key bit clear, which marks the key as a 4-byte index instead
    // of a path.
    return setProperty (property, false, [&] (auto& payload) { payload.writeInt (static_cast<int> (keyIndex)); });
}

MessagePointer createMessage_deleteItem (const juce::String& path, const Descriptor& removed)
{
    juce::MemoryOutputStream payload;
    payload.writeString (path);
    // The descriptor stays with the message; the peer gets the path alone.
    return buildMessage (MessageType::deleteItem, payload, removed, true);
}

MessagePointer createMessage_setEntireTree (const juce::ValueTree& tree)
{
    if (! tree.isValid())
        throw std::logic_error ("Encoder::createMessage_setEntireTree invalid childTree");

    // Differs from createMessage_setTree, which uses unlessHeld; the payload is the compressed
    // tree alone, with no path before it.
    constexpr auto condition = SendCondition::onlyWhileHeld;
    juce::MemoryBlock payload;
    compressTree (tree, payload);
    return buildMessage (MessageType::setEntireTree, payload.getData(), payload.getSize(), {}, condition, true);
}

MessagePointer createMessage_command (const juce::String& text)
{
    juce::MemoryOutputStream payload;
    payload.writeString (text);
    return buildMessage (MessageType::command, payload, {}, true);
}

MessagePointer createMessage_setKeys (const juce::String& basePath, const std::unordered_map<uint32_t, juce::String>& keys)
{
    juce::MemoryOutputStream table;
    table.writeString (basePath);

    // The pairs come in the map's order, which is unspecified, and no count is written, so the
    // table ends with its data.
    for (const auto& [index, path] : keys)
    {
        table.writeInt (static_cast<int> (index));
        table.writeString (path);
    }

    juce::MemoryBlock payload;
    compress (table, keysCompressionLevel, payload);
    return buildMessage (MessageType::setKeys, payload.getData(), payload.getSize(), {}, SendCondition::onlyWhileHeld, true);
}

MessagePointer createMessage_moveChild (const juce::String& parentPath, int oldIndex, int newIndex, const Descriptor& parent)
{
    // For "a/b", 0 and 2 the payload has 4 + 4 + 4 = 12 bytes.
    juce::MemoryOutputStream payload;
    payload.writeString (parentPath);
    payload.writeInt (oldIndex);
    payload.writeInt (newIndex);
    return buildMessage (MessageType::moveChild, payload, parent, false);
}

MessagePointer buildMessage (MessageType type,
                             const void* payload,
                             size_t payloadSize,
                             const Descriptor& descriptor,
                             SendCondition condition,
                             bool hasPathKey)
{
    const auto sizeMask = sizeMaskForSize (payloadSize);
    const auto headerSize = headerSizeForSizeMask (sizeMask);
    auto block = std::make_unique<juce::MemoryBlock> (static_cast<size_t> (totalMessageSize (payloadSize)));
    auto* frame = static_cast<uint8_t*> (block->getData());

    frame[0] = static_cast<uint8_t> (static_cast<uint8_t> (type) | sizeMask | (hasPathKey ? pathKeyBit : 0));

    // The size is stored lowest byte first, between the first byte and the checksum: with two size
    // bytes, 300 (0x012C) is written as 2C 01.
    for (size_t i = 1; i < headerSize - 1; ++i)
        frame[i] = static_cast<uint8_t> (payloadSize >> (8 * (i - 1)));

    // Covers the type and size bytes, so it must come after them.
    frame[headerSize - 1] = crc8 (frame, headerSize - 1);

    // memcpy must not get a null pointer even for 0 bytes, and createMessage_getEntireTree passes
    // one.
    if (payloadSize > 0)
        std::memcpy (frame + headerSize, payload, payloadSize);

    // Written for an empty payload too, since the decoder expects this byte at the end of each
    // frame.
    frame[headerSize + payloadSize] = crc8 (payload, payloadSize);
    return std::make_shared<Message> (std::move (block), descriptor, condition);
}

void compressTree (const juce::ValueTree& tree, juce::MemoryBlock& destination)
{
    juce::MemoryOutputStream data;
    tree.writeToStream (data);
    // Appends, so a path already in the destination stays in front of the stream.
    compress (data, treeCompressionLevel, destination);
}

}
