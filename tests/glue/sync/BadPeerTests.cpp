/*
 * Builds messages that are broken, or small when sent but huge when unpacked, and checks what a
 * decoder makes of them. Each builder returns the raw bytes of one case. The test gives them to a
 * new decoder, sends a good deleteItem after them, and compares the recorded calls and the time
 * taken.
 */
#include "glue/sync/Encoder.h"
#include "tests/glue/support/RecordingHandler.h"

#include <gtest/gtest.h>

#include <functional>

/** What a damaged or hostile peer sends costs nothing but itself: the next good message is applied, and soon. */
namespace Vantor::ValueTreeSyncProtocol::Test
{

namespace
{

/** Generous, since machines can be busy and sanitisers are slow; each of these took a minute or more. */
constexpr int muchTooLongMs = 10000;

// GZIPCompressorOutputStream ends its stream on flush, so that must come first; the flush of
// output then cuts the block down to the bytes written.
juce::MemoryBlock compressedFrame (MessageType type, const juce::MemoryOutputStream& data)
{
    juce::MemoryBlock payload;
    juce::MemoryOutputStream output (payload, false);
    juce::GZIPCompressorOutputStream compressor (output);
    compressor.write (data.getData(), data.getDataSize());
    compressor.flush();
    output.flush();
    return Encoder::buildMessage (type, payload.getData(), payload.getSize(), {}, SendCondition::always, true)->getEncodedMessage();
}

// The fixed seed gives the same bytes on each run. Random bytes hardly shrink when compressed, so
// the frame stays longer than 20000 bytes, which the next two functions rely on.
juce::MemoryBlock noiseTree()
{
    juce::Random random (1);
    juce::MemoryBlock noise (30000);

    for (auto& byte : noise)
        byte = static_cast<char> (random.nextInt (256));

    return Encoder::createMessage_setTree ("/a", { "a", { { "noise", juce::var (noise) } } })->getEncodedMessage();
}

juce::MemoryBlock withFlippedBit()
{
    auto frame = noiseTree();
    frame[20000] ^= 1;
    return frame;
}

juce::MemoryBlock withoutEnd()
{
    auto frame = noiseTree();
    frame.setSize (20000);
    return frame;
}

juce::MemoryBlock falseHeaders()
{
    uint8_t header[] = { 0x82, 0x00, 0x00, 0x08, 0x00, 0x00 }; // a tree of 512 kB
    // Each header has a correct checksum, so only the lack of a payload gives it away. The loop
    // writes 166667 of them, 1000002 bytes.
    header[5] = crc8 (header, 5);
    juce::MemoryOutputStream headers;

    while (headers.getDataSize() < 1'000'000)
        headers.write (header, sizeof (header));

    return headers.getMemoryBlock();
}

/** A root whose children are written by the function. */
juce::MemoryBlock wideTree (int numChildren, const std::function<void (juce::OutputStream&, int)>& writeChild)
{
    // A tree is its name, the number of properties, the properties, the number of children, then
    // the children.
    juce::MemoryOutputStream data;
    data.writeString ("root");
    data.writeCompressedInt (0);
    data.writeCompressedInt (numChildren);

    for (int i = 0; i < numChildren; ++i)
        writeChild (data, i);

    return compressedFrame (MessageType::setEntireTree, data);
}

juce::MemoryBlock millionsOfNodes()
{
    // The name with its zero byte, then a zero for no properties and one for no children. The
    // length is passed because the text holds zeros.
    return wideTree (1'000'000, [] (auto& data, int) { data.write ("a\0\0\0", 4); });
}

juce::MemoryBlock manyNames()
{
    return wideTree (200'000, [] (auto& data, int number) {
        data.writeString ("n" + juce::String (number));
        data.write ("\0\0", 2);
    });
}

juce::MemoryBlock millionsOfElements()
{
    constexpr int numElements = 1'000'000;
    juce::MemoryOutputStream data;
    data.writeString ("root");
    data.writeCompressedInt (1);
    data.writeString ("list");
    // The size of the value: 1 byte for the marker 7, 5 for the count (a length byte and four
    // bytes) and 2 for each element, 2000006 in all.
    data.writeCompressedInt (1 + 5 + 2 * numElements);
    data.writeByte (7);
    data.writeByte (4);
    data.writeInt (numElements);

    for (int i = 0; i < numElements; ++i)
        data.write ("\1\2", 2);

    data.writeCompressedInt (0);
    return compressedFrame (MessageType::setEntireTree, data);
}

juce::MemoryBlock millionsOfKeys()
{
    juce::MemoryOutputStream data;
    data.writeString ("/root");

    for (int i = 0; i < 1'000'000; ++i)
    {
        data.writeInt (i);
        data.writeString ("/a");
    }

    return compressedFrame (MessageType::setKeys, data);
}

}

TEST (BadPeer, costsOneMessage)
{
    struct
    {
        const char* name;
        juce::MemoryBlock (*makeMessage)();
        const char* calls;
    } const rows[] = {
        { "a flipped bit", withFlippedBit, "" },
        { "a missing end", withoutEnd, "" },
        { "headers without payloads", falseHeaders, "" },
        { "millions of nodes", millionsOfNodes, "setEntireTree invalid\n" },
        { "many names", manyNames, "setEntireTree invalid\n" },
        { "millions of elements", millionsOfElements, "setEntireTree invalid\n" },
        { "millions of keys", millionsOfKeys, "" },
    };

    for (const auto& row : rows)
    {
        Vantor::Test::RecordingHandler handler;
        Decoder decoder (handler, Decoder::Delivery::direct);
        // Made before the clock starts, so building a big message doesn't count.
        const auto bad = row.makeMessage();
        const auto good = Encoder::createMessage_deleteItem ("/a", {})->getEncodedMessage();
        const auto start = juce::Time::getMillisecondCounter();

        decoder.processData (bad.getData(), bad.getSize(), nullptr);
        decoder.processData (good.getData(), good.getSize(), nullptr);
        EXPECT_EQ (handler.takeLines(), row.calls + juce::String ("deleteItem /a")) << row.name;
        EXPECT_LT (static_cast<int> (juce::Time::getMillisecondCounter() - start), muchTooLongMs) << row.name;
    }
}

}
