/*
 * Pins the wire format byte by byte: messages made by the Encoder are dumped as hexadecimal text
 * and compared with literal frames. A frame is a type byte, a size field, a checksum of those two,
 * the payload and a checksum of the payload. The remaining tests want std::logic_error for
 * arguments that can't become a frame, so that a mistake shows where the message is made and not
 * at the peer.
 */
#include "glue/sync/Encoder.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol::Test
{

namespace
{

juce::String hex (const std::shared_ptr<Message>& message)
{
    const auto& frame = message->getEncodedMessage();
    return juce::String::toHexString (frame.getData(), static_cast<int> (frame.getSize())).toUpperCase();
}

Descriptor property (const juce::var& value)
{
    return Descriptor::forProperty (juce::ValueTree ("a", { { "b", value } }), "b");
}

}

TEST (Encoder, writesTheBytesThatThePeerKnows)
{
    const juce::ValueTree tree ("a");
    const juce::uint8 two[] = { 1, 2 };

    // In the row "double by path" the size 0E is 14: one byte for the kind of value, five for
    // "/a/b" with its closing zero, eight for 0.5 with the lowest byte first. The header checksum
    // 00 in "int by index" is a real result: 03 alone gives 09, which the size 09 then cancels.
    struct
    {
        const char* name;
        std::shared_ptr<Message> message;
        const char* bytes;
    } const rows[] = {
        { "getEntireTree", Encoder::createMessage_getEntireTree(), "21 00 BB 00" },
        { "int by index", Encoder::createMessage_setProperty (5, property (-1)), "03 09 00 01 05 00 00 00 FF FF FF FF F8" },
        { "double by path", Encoder::createMessage_setProperty ("/a/b", property (0.5)), "23 0E BB 04 2F 61 2F 62 00 00 00 00 00 00 00 E0 3F D4" },
        { "bool by path", Encoder::createMessage_setProperty ("/a/b", property (true)), "23 07 84 03 2F 61 2F 62 00 01 0B" },
        { "empty text", Encoder::createMessage_setProperty ("/x", property ("")), "23 05 8A 05 2F 78 00 00 C7" },
        { "binary", Encoder::createMessage_setProperty ("/x", property (juce::var (two, 2))), "23 06 83 06 2F 78 00 01 02 3B" },
        { "deleteItem", Encoder::createMessage_deleteItem ("/a", {}), "24 03 F3 2F 61 00 E4" },
        { "command", Encoder::createMessage_command ("abc"), "27 04 D9 61 62 63 00 9A" },
        { "moveChild", Encoder::createMessage_moveChild ("/a", 1, 2, Descriptor::forTree (tree)), "0A 0B B3 2F 61 00 01 00 00 00 02 00 00 00 7E" },
    };

    for (const auto& row : rows)
        EXPECT_EQ (hex (row.message), juce::String (row.bytes)) << row.name;
}

TEST (Encoder, refusesWhatCantBeSent)
{
    const juce::ValueTree tree ("a");

    EXPECT_THROW (Encoder::createMessage_setProperty ("/a/b", property (juce::Array<juce::var> { 1 })), std::logic_error);
    EXPECT_THROW (Encoder::createMessage_setProperty ("/a/b", Descriptor::forProperty (tree, "missing")), std::logic_error);
    // This descriptor names a node but no property, so there is no value to write.
    EXPECT_THROW (Encoder::createMessage_setProperty ("/a", Descriptor::forTree (tree)), std::logic_error);
    EXPECT_THROW (Encoder::createMessage_setProperty (1, {}), std::logic_error);
    EXPECT_THROW (Encoder::createMessage_setTree ("/a", {}), std::logic_error);
    EXPECT_THROW (Encoder::createMessage_setEntireTree ({}), std::logic_error);
}

TEST (Message, takesOnlyWhatCanBeAFrame)
{
    const auto make = [] (std::initializer_list<juce::uint8> bytes) {
        return Message (std::make_unique<juce::MemoryBlock> (bytes.begin(), bytes.size()), {}, SendCondition::always);
    };

    EXPECT_EQ (make ({ 0x21, 0, 0, 0 }).getType(), MessageType::getEntireTree) << "the checksums are the decoder's matter";
    // One byte short of the least frame, which is type, size and two checksums around an empty
    // payload.
    EXPECT_THROW (make ({ 0x21, 0, 0xbb }), std::logic_error);
    // As long as the frame accepted above, so it is the type 5 that is refused.
    EXPECT_THROW (make ({ 0x25, 0, 0, 0 }), std::logic_error);
    EXPECT_THROW (Message (nullptr, {}, SendCondition::always), std::logic_error);
}

}
