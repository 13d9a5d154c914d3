/*
 * Turns one payload into a call that can be run on a handler later. decodePayload picks the
 * decoder by message type, and the decoder reads its fields in the order of the format. The
 * results are captured by value, so the call doesn't need the payload's memory any more. Errors
 * thrown here come up during decoding, before a handler has seen anything of the message.
 */
#include "glue/sync/PayloadDecoder.h"

#include "glue/sync/ByteReader.h"
#include "glue/sync/Compression.h"
#include "glue/sync/TreeReader.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

using Handler = Decoder::Handler;

void checkValueSize (const char* type, size_t actual, size_t expected)
{
    if (actual != expected)
        throw std::logic_error ("Decoder unexpected size PropertyType::" + std::string (type) + ", actual: "
                                + std::to_string (actual) + " ,expected: " + std::to_string (expected));
}

/** Limits the depth of a path, since its missing nodes are created and each costs more than the one before. */
juce::String readPath (ByteReader& payload)
{
    constexpr int mostSteps = 64;

    const auto path = payload.readText();
    // Steps are counted by slashes, and a leading one adds nothing: "/a/b" and "a/b" both have 2
    // steps. An empty path counts as 1.
    const auto numSteps = path.retainCharacters ("/").length() + (path.startsWithChar ('/') ? 0 : 1);

    if (numSteps > mostSteps)
        throw std::logic_error ("Decoder unexpected path of " + std::to_string (numSteps) + " steps");

    return path;
}

juce::var readValue (ByteReader& payload, PropertyType type)
{
    // The value is the last field, so all remaining bytes belong to it. An Int32 with 5 bytes left
    // is refused.
    const auto size = payload.getNumBytesLeft();

    switch (type)
    {
        case PropertyType::Int32:
            checkValueSize ("Int32", size, 4);
            return static_cast<int> (payload.readUint32());

        case PropertyType::Int64:
            checkValueSize ("Int64", size, 8);
            return static_cast<juce::int64> (payload.readUint64());

        case PropertyType::Bool:
            checkValueSize ("Bool", size, 1);
            return payload.readByte() != 0;

        case PropertyType::Double:
            checkValueSize ("Double", size, 8);
            return payload.readDouble();

        case PropertyType::String:
            return payload.readText();

        case PropertyType::Binary:
            // The var makes its own copy of the bytes, so it may outlive the payload.
            return { payload.getPosition(), size };
    }

    // Reached for numbers outside the enum, such as 0 or 7, because the type byte is cast without
    // a check.
    throw std::logic_error ("Decoder unexpected PropertyType");
}

HandlerCall decodeSetProperty (ByteReader payload, bool hasPathKey)
{
    const auto type = static_cast<PropertyType> (payload.readByte());

    if (hasPathKey)
    {
        // The path must be read before the value, since readValue treats everything behind it as
        // the value.
        const auto path = readPath (payload);
        // The capture decodes the value now, so a bad one throws here and not when the handler is
        // called.
        return [path, value = readValue (payload, type)] (Handler& handler) {
            handler.handleMessage_setPropertyByPath (path, value);
        };
    }

    const auto index = payload.readUint32();
    return [index, value = readValue (payload, type)] (Handler& handler) {
        handler.handleMessage_setPropertyByIndex (index, value);
    };
}

juce::ValueTree readCompressedTree (const ByteReader& payload)
{
    // The reader must already stand behind any path: the whole rest is taken as compressed data.
    // What readTree rejects comes back as an invalid tree, not as an exception.
    const auto data = inflate (payload.getPosition(), payload.getNumBytesLeft());
    return readTree (data.getData(), data.getSize());
}

HandlerCall decodeSetTree (ByteReader payload)
{
    const auto path = readPath (payload);
    return [path, tree = readCompressedTree (payload)] (Handler& handler) { handler.handleMessage_setTree (path, tree); };
}

HandlerCall decodeSetKeys (const ByteReader& payload)
{
    constexpr int mostKeys = 200000; // as many as a tree can have properties

    // The table reader points into this block, which must live until the loop is done.
    const auto data = inflate (payload.getPosition(), payload.getNumBytesLeft());
    ByteReader table (data.getData(), data.getSize());

    const auto basePath = table.readText();
    Handler::KeyTable keys;

    // Fewer than 4 remaining bytes can't hold an index and end the table without an error.
    for (int numKeys = 0; table.getNumBytesLeft() >= sizeof (uint32_t); ++numKeys)
    {
        if (numKeys == mostKeys)
            throw std::logic_error ("Decoder unexpected number of keys");

        const auto index = table.readUint32();
        // For a duplicate index the first path stays. The text is read in either case, so the
        // reader moves on to the next pair.
        keys.try_emplace (index, table.readText());
    }

    return [basePath, keys = std::move (keys)] (Handler& handler) { handler.handleMessage_setKeys (basePath, keys); };
}

/** Commands are plain bytes up to the first zero. */
HandlerCall decodeCommand (const ByteReader& payload)
{
    const auto* start = static_cast<const uint8_t*> (payload.getPosition());
    // If there is no zero, the search ends at the payload's end and all of it is the text.
    const auto* end = std::find (start, start + payload.getNumBytesLeft(), uint8_t { 0 });
    const auto text = textOfBytes (start, static_cast<size_t> (end - start));
    return [text] (Handler& handler) { handler.handleMessage_command (text); };
}

HandlerCall decodeMoveChild (ByteReader payload)
{
    const auto parentPath = readPath (payload);
    // The indices are passed on as read; the number of children isn't known here.
    const auto oldIndex = payload.readUint32();
    const auto newIndex = payload.readUint32();
    return [=] (Handler& handler) { handler.handleMessage_moveChild (parentPath, oldIndex, newIndex); };
}

}

HandlerCall decodePayload (MessageType type, bool hasPathKey, const void* data, size_t size)
{
    ByteReader payload (data, size);

    switch (type)
    {
        case MessageType::getEntireTree:
            return [] (Handler& handler) { handler.handleMessage_getEntireTree(); };

        case MessageType::setTree:
            return decodeSetTree (payload);

        case MessageType::setProperty:
            return decodeSetProperty (payload, hasPathKey);

        case MessageType::deleteItem:
            return [path = readPath (payload)] (Handler& handler) { handler.handleMessage_deleteItem (path); };

        case MessageType::setEntireTree:
            return [tree = readCompressedTree (payload)] (Handler& handler) { handler.handleMessage_setEntireTree (tree); };

        case MessageType::command:
            return decodeCommand (payload);

        case MessageType::setKeys:
            return decodeSetKeys (payload);

        case MessageType::moveChild:
            return decodeMoveChild (payload);

        // Meter data is not decoded here and ends in the exception below, as does a number outside
        // the enum.
        case MessageType::meterData:
            break;
    }

    throw std::logic_error ("Decoder unexpected MessageType");
}

}
