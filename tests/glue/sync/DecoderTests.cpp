/*
 * Feeds a decoder bytes, written as hex or built by the encoder, and compares the calls that it
 * makes with expected text. Most tests use direct delivery, where calls are made within
 * processData and can be read at once. Two use the default, where calls wait until deliverMessages
 * runs the message queue. Tests of refused frames also read the log, since a dropped frame makes
 * no call.
 */
#include "glue/sync/Decoder.h"

#include "glue/sync/Encoder.h"
#include "glue/sync/Transmitter.h"
#include "tests/glue/support/LogCapture.h"
#include "tests/glue/support/RecordingHandler.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::ValueTreeSyncProtocol::Test
{

using Vantor::Test::deliverMessages;
using Vantor::Test::RecordingHandler;

namespace
{

juce::MemoryBlock bytes (const juce::String& hex)
{
    juce::MemoryBlock block;
    block.loadFromHexString (hex);
    return block;
}

// Gives the payload a right header and checksums, so that a test can have a frame whose only fault
// is in its content.
juce::MemoryBlock frame (MessageType type, const juce::MemoryBlock& payload, bool hasPathKey = true)
{
    return Encoder::buildMessage (type, payload.getData(), payload.getSize(), {}, SendCondition::always, hasPathKey)->getEncodedMessage();
}

juce::MemoryBlock meterFrame (const char* name, size_t numBytes)
{
    juce::MemoryOutputStream payload;
    payload.writeString (name);
    payload.writeRepeatedByte (0xab, numBytes);
    return frame (MessageType::meterData, payload.getMemoryBlock());
}

juce::String decode (const juce::MemoryBlock& data)
{
    RecordingHandler handler;
    Decoder decoder (handler, Decoder::Delivery::direct);
    decoder.processData (data.getData(), data.getSize(), nullptr);
    return handler.takeLines();
}

}

TEST (Decoder, findsFramesAmongDamage)
{
    struct
    {
        const char *name, *data, *calls;
    } const rows[] = {
        { "two frames at once", "21 00 BB 00 24 03 F3 2F 61 00 E4", "getEntireTree\ndeleteItem /a" },
        { "a size field wider than needed", "A4 03 00 00 00 46 2F 61 00 E4 21 00 BB 00", "deleteItem /a\ngetEntireTree" },
        { "foreign bytes in front", "00 05 C1 21 00 BB 00", "getEntireTree" },
        { "wrong header checksum", "21 00 BC 00", "" },
        { "wrong payload checksum, then a good frame", "24 03 F3 2F 61 00 E5 21 00 BB 00", "getEntireTree" },
        { "command without a zero byte", "27 01 C2 61 20", "command a" },
        { "command bytes are characters", "27 02 CB E9 00 FE", "command \xc3\xa9" },
        { "a path that runs to the end", "23 03 98 05 2F 78 C2", "setProperty /x string " },
    };

    for (const auto& row : rows)
        EXPECT_EQ (decode (bytes (row.data)), juce::String::fromUTF8 (row.calls)) << row.name;
}

TEST (Decoder, readsWhatTheEncoderWrites)
{
    const juce::uint8 two[] = { 1, 2 };
    // One property for each type the protocol is tested with. The second needs 64 bits: 1 << 40 is
    // 1099511627776, above the largest int, 2147483647.
    juce::ValueTree tree ("a", { { "i", -7 }, { "l", juce::int64 (1) << 40 }, { "b", true }, { "d", 0.25 } });
    tree.setProperty ("s", juce::String::fromUTF8 ("\xc3\xa9"), nullptr);
    tree.setProperty ("x", juce::var (two, 2), nullptr);
    tree.appendChild ({ "c", {}, { juce::ValueTree ("d") } }, nullptr);

    const auto property = [&] (const char* name) { return Descriptor::forProperty (tree, name); };

    // The index 4000000000 is above the largest signed 32-bit number, so it shows that indices
    // stay unsigned on the way.
    struct
    {
        std::shared_ptr<Message> message;
        const char* call;
    } const rows[] = {
        { Encoder::createMessage_setProperty ("/a/i", property ("i")), "setProperty /a/i int -7" },
        { Encoder::createMessage_setProperty ("/a/l", property ("l")), "setProperty /a/l int64 1099511627776" },
        { Encoder::createMessage_setProperty ("/a/b", property ("b")), "setProperty /a/b bool 1" },
        { Encoder::createMessage_setProperty (4000000000u, property ("d")), "setProperty 4000000000 double 0.25" },
        { Encoder::createMessage_setProperty ("/a/s", property ("s")), "setProperty /a/s string \xc3\xa9" },
        { Encoder::createMessage_setProperty ("/a/x", property ("x")), "setProperty /a/x binary 01 02" },
        { Encoder::createMessage_setTree ("/a/c", tree.getChild (0)), "setTree /a/c <c><d/></c>" },
        { Encoder::createMessage_setEntireTree (tree.getChild (0)), "setEntireTree <c><d/></c>" },
        { Encoder::createMessage_setKeys ("/root", { { 1, "/a" }, { 2, "/b" } }), "setKeys /root 1=/a 2=/b" },
        { Encoder::createMessage_moveChild ("/a", 3, 1, {}), "moveChild /a 3 1" },
    };

    for (const auto& row : rows)
        EXPECT_EQ (decode (row.message->getEncodedMessage()), juce::String::fromUTF8 (row.call));

    EXPECT_EQ (decode (frame (MessageType::setKeys, {})), "setKeys ");
}

TEST (Decoder, logsAFrameThatItCantReadAndGoesOn)
{
    const Vantor::Test::LogCapture log (Log::messageRX);

    // One byte for the type and four for the index leave two for the value, where an int needs
    // four.
    auto data = frame (MessageType::setProperty, bytes ("01 05 00 00 00 01 02"), false);
    const auto unknownType = frame (MessageType::setProperty, bytes ("07 2F 00"));
    // After the path, which takes three bytes, one byte is left for two indices.
    const auto noIndices = frame (MessageType::moveChild, bytes ("2F 61 00 01"), false);

    for (const auto* next : { &unknownType, &noIndices })
        data.append (next->getData(), next->getSize());

    data.append (bytes ("21 00 BB 00").getData(), 4);

    EXPECT_EQ (decode (data), "getEntireTree");
    EXPECT_EQ (log.text, "Decoder unexpected size PropertyType::Int32, actual: 2 ,expected: 4\n"
                         "Decoder unexpected PropertyType\n"
                         "Decoder unexpected end of data\n");
}

TEST (Decoder, dropsAPathOfMoreThan64Steps)
{
    const Vantor::Test::LogCapture log (Log::messageRX);

    // 64 steps are the most that is accepted. The single log line shows that the path of 64 logs
    // nothing.
    const auto isDecoded = [] (int numSteps) {
        const auto path = juce::String::repeatedString ("/a", numSteps);
        return decode (Encoder::createMessage_setTree (path, juce::ValueTree ("a"))->getEncodedMessage()).isNotEmpty();
    };

    EXPECT_TRUE (isDecoded (64));
    EXPECT_FALSE (isDecoded (65));
    EXPECT_EQ (log.text, "Decoder unexpected path of 65 steps\n");
}

TEST (Decoder, postsItsCallsAndHoldsTheTransmitterForChanges)
{
    struct HoldObserver : RecordingHandler
    {
        // An empty setKeys message shows the state: it is let through during a change, and refused
        // during a command and afterwards.
        bool isHeld() const
        {
            return transmitter.shouldTransmit (Encoder::createMessage_setKeys ({}, {}));
        }

        // Throws so that the test also shows that the command behind it is still delivered, and
        // that the hold ends when a handler fails.
        void handleMessage_deleteItem (const juce::String&) override
        {
            heldForChange = isHeld();
            throw std::runtime_error ("must not end the process");
        }

        void handleMessage_command (const juce::String&) override { heldForCommand = isHeld(); }

        Transmitter transmitter;
        // Both start as the opposite of what is expected, so a call that never comes fails the
        // test.
        bool heldForChange = false, heldForCommand = true;
    };

    HoldObserver handler;
    Decoder decoder (handler);

    // Bytes come one by one, and each is gone after its call, so the decoder has to gather the two
    // frames itself.
    for (const auto byte : bytes ("24 03 F3 2F 61 00 E4 27 04 D9 61 62 63 00 9A"))
        decoder.processData (&byte, 1, &handler.transmitter);

    EXPECT_FALSE (handler.heldForChange) << "called on the receive thread";
    deliverMessages();
    EXPECT_TRUE (handler.heldForChange);
    EXPECT_FALSE (handler.heldForCommand);
    EXPECT_FALSE (handler.isHeld());
}

TEST (Decoder, postedCallsOutliveTheHandlerSafely)
{
    auto handler = std::make_unique<RecordingHandler>();
    Decoder decoder (*handler);
    const auto data = bytes ("21 00 BB 00");
    decoder.processData (data.getData(), data.getSize(), nullptr);
    // The call is already posted but not yet delivered. There is nothing to compare: reaching the
    // end is the result.
    handler.reset();
    deliverMessages();
}

TEST (Decoder, keepsTheSizeOfEachMeter)
{
    RecordingHandler handler;
    Decoder decoder (handler, Decoder::Delivery::direct);

    // A record takes 12 bytes, or 24 hex digits after the last space of the line, so 24 bytes give
    // 48 / 24 = 2. A frame without a call gives 0, as does one without records.
    const auto numRecords = [&] (const char* name, size_t numBytes) {
        const auto data = meterFrame (name, numBytes);
        decoder.processData (data.getData(), data.getSize(), nullptr);
        const auto line = handler.takeLines();
        return line.isEmpty() ? 0 : line.fromLastOccurrenceOf (" ", false, false).length() / 24;
    };

    // The first frame sets the size of a meter: in stays at two records and refuses three, while
    // out has its own three. 30 bytes aren't whole records.
    EXPECT_EQ (numRecords ("in", 24), 2);
    EXPECT_EQ (numRecords ("in", 36), 0);
    EXPECT_EQ (numRecords ("in", 30), 0);
    EXPECT_EQ (numRecords ("out", 36), 3);
    EXPECT_EQ (numRecords ("in", 24), 2);
    EXPECT_EQ (numRecords ("none", 0), 0);
    EXPECT_EQ (numRecords ("none", 12), 0);
}

TEST (Decoder, startsAnewAfterReset)
{
    RecordingHandler handler;
    Decoder decoder (handler, Decoder::Delivery::direct);

    const auto cutOff = bytes ("24 80 73 2F"); // the first byte of 128
    const auto request = bytes ("21 00 BB 00");
    decoder.processData (cutOff.getData(), cutOff.getSize(), nullptr);
    // Drops the unfinished frame; the request could otherwise be taken for part of its 128 bytes.
    decoder.reset();
    decoder.processData (request.getData(), request.getSize(), nullptr);
    EXPECT_EQ (handler.takeLines(), "getEntireTree");
}

}
