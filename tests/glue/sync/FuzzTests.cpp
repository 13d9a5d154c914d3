/*
 * Feeds randomly damaged bytes to the Decoder and to readTree. Sample payloads are cut out of real
 * messages, then damaged in one of two places: before framing, so that the damage gets past the
 * checksums to the code that reads payloads, or after it, so that the search for the next frame is
 * put to the test. Trees that come out are turned into text, which visits their nodes. Mostly
 * there is nothing to compare: a test passes by reaching its end.
 */
#include "glue/sync/Encoder.h"
#include "glue/sync/TreeReader.h"
#include "glue/tree/TreeText.h"
#include "tests/glue/support/DeviceTrees.h"
#include "tests/glue/support/RecordingHandler.h"

#include <gtest/gtest.h>

#include <random>

/** Damaged input must cost nothing but itself. Worth most under the address sanitiser; always the same damage,
    unless run with --gtest_shuffle --gtest_repeat=<times>.
*/
namespace Vantor::ValueTreeSyncProtocol::Test
{

namespace
{

using Bytes = std::vector<uint8_t>;

// Holds its own generator, seeded on construction. Each test makes a new one, so its damage
// doesn't depend on which tests ran before, and a round number is enough to find a failure again.
class Damage
{
public:
    /** Changes, inserts, removes and repeats a few bytes. */
    void apply (Bytes& data)
    {
        // One to six changes. Erasing may empty the data, and an empty payload, such as that of
        // getEntireTree, stays as it is: there would be no position to choose.
        for (auto count = below (6) + 1; count > 0 && ! data.empty(); --count)
        {
            const auto at = data.begin() + static_cast<std::ptrdiff_t> (below (data.size()));
            const auto numLeft = static_cast<size_t> (data.end() - at);

            switch (below (4))
            {
                case 0:
                    *at = interestingByte();
                    break;
                case 1:
                    data.insert (at, interestingByte());
                    break;
                case 2:
                    // Removes 1 to 16 bytes, but no more than are left, so that the end of the
                    // range stays inside the data.
                    data.erase (at, at + static_cast<std::ptrdiff_t> (1 + below (std::min<size_t> (numLeft, 16))));
                    break;
                case 3:
                    // Up to 299 copies of one byte, enough to push a short payload past 255 bytes
                    // and so into a wider size field.
                    data.insert (at, below (300), interestingByte());
                    break;
            }
        }
    }

    // Gives 0 to limit - 1. The limit must not be 0, as the subtraction would wrap round to the
    // largest size_t.
    size_t below (size_t limit) { return std::uniform_int_distribution<size_t> (0, limit - 1) (random); }

    // Half of the bytes come from the favourites, which a uniform choice among 256 values would
    // hit too rarely.
    uint8_t interestingByte()
    {
        const uint8_t favourites[] = { 0x00, 0x01, 0x04, 0x7f, 0x80, 0xc3, 0xf0, 0xff };
        return below (2) == 0 ? favourites[below (std::size (favourites))] : static_cast<uint8_t> (below (256));
    }

private:
    std::mt19937 random { static_cast<unsigned> (testing::UnitTest::GetInstance()->random_seed()) };
};

Bytes bytesOf (const juce::MemoryBlock& block)
{
    const auto* data = static_cast<const uint8_t*> (block.getData());
    return { data, data + block.getSize() };
}

/** Reads all that it is given. */
struct Reader : Vantor::Test::RecordingHandler
{
    // The text itself is of no interest; making it reads the types and properties of the whole
    // tree.
    void handleMessage_setTree (const juce::String&, juce::ValueTree tree) override { toDebugString (tree); }
    void handleMessage_setEntireTree (juce::ValueTree tree) override { toDebugString (tree); }
};

/** One payload of every type. */
std::vector<std::pair<MessageType, Bytes>> samplePayloads()
{
    const auto device = Vantor::Test::makeDeviceTree (Vantor::InterfaceModel::pellin3).getChild (0).getChild (0);
    std::vector<std::pair<MessageType, Bytes>> samples;

    const std::shared_ptr<Message> messages[] = {
        Encoder::createMessage_getEntireTree(),
        Encoder::createMessage_setTree ("/dev", device),
        Encoder::createMessage_setProperty ("/dev/index", Descriptor::forProperty (device, "index")),
        Encoder::createMessage_deleteItem ("/dev", {}),
        Encoder::createMessage_setEntireTree (device),
        Encoder::createMessage_command ("/dev/index 1"),
        Encoder::createMessage_setKeys ("/root", { { 1, "/a" }, { 2, "/b" } }),
        Encoder::createMessage_moveChild ("/dev", 1, 2, {}),
    };

    for (const auto& message : messages)
    {
        // Strips the header, whose length depends on the size bits of the first byte, and the
        // closing checksum. The four bytes of getEntireTree leave an empty payload.
        const auto frame = bytesOf (message->getEncodedMessage());
        const auto headerSize = static_cast<std::ptrdiff_t> (headerSizeForSizeMask (frame[0] & sizeMaskBits));
        samples.emplace_back (message->getType(), Bytes (frame.begin() + headerSize, frame.end() - 1));
    }

    samples.emplace_back (MessageType::meterData, Bytes { 'i', 'n', 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12 });
    return samples;
}

}

TEST (Fuzz, decoderSurvivesDamagedPayloadsInSoundFrames)
{
    const auto samples = samplePayloads();
    Damage damage;

    for (int round = 0; round < 20000; ++round)
    {
        // Takes a copy, since the samples must stay whole for later rounds.
        auto [type, payload] = samples[damage.below (samples.size())];
        damage.apply (payload);

        Reader handler;
        // With direct delivery the handler has been called by the time processData returns, so no
        // message loop is needed here.
        Decoder decoder (handler, Decoder::Delivery::direct);
        const auto message = Encoder::buildMessage (type, payload.data(), payload.size(), {}, SendCondition::always, round % 2 == 0);
        const auto& frame = message->getEncodedMessage();
        const auto request = Encoder::createMessage_getEntireTree();

        decoder.processData (frame.getData(), frame.getSize(), nullptr);
        // Whatever the damaged payload gave is dropped, for it may be anything or nothing.
        handler.takeLines();
        // A plain request of four bytes must come through next. If the decoder had lost its place
        // in the stream, it would take these bytes for the rest of the earlier frame.
        decoder.processData (request->getEncodedMessage().getData(), 4, nullptr);
        ASSERT_EQ (handler.takeLines(), "getEntireTree") << "round " << round;
    }
}

TEST (Fuzz, decoderSurvivesADamagedStream)
{
    const auto samples = samplePayloads();
    Damage damage;

    for (int round = 0; round < 200; ++round)
    {
        Bytes stream;

        for (int i = 0; i < 50; ++i)
        {
            const auto& [type, payload] = samples[damage.below (samples.size())];
            const auto frame = Encoder::buildMessage (type, payload.data(), payload.size(), {}, SendCondition::always, true);
            const auto bytes = bytesOf (frame->getEncodedMessage());
            stream.insert (stream.end(), bytes.begin(), bytes.end());
        }

        // The frames are complete here, so the damage also hits type bytes, size fields and
        // checksums.
        damage.apply (stream);

        Reader handler;
        Decoder decoder (handler, Decoder::Delivery::direct);

        for (size_t position = 0; position < stream.size();)
        {
            // Pieces of 1 to 2000 bytes split frames at arbitrary places, so the decoder has to
            // keep a partial frame between calls. At least one byte is taken each time, which
            // brings the loop to its end.
            const auto size = std::min (stream.size() - position, damage.below (2000) + 1);
            decoder.processData (stream.data() + position, size, nullptr);
            position += size;
        }
    }
}

TEST (Fuzz, treeReaderSurvivesDamage)
{
    juce::MemoryOutputStream stream;
    Vantor::Test::makeDeviceTree (Vantor::InterfaceModel::corvaneImmersive).getChild (0).getChild (0).writeToStream (stream);
    const auto sample = bytesOf (stream.getMemoryBlock());
    Damage damage;

    for (int round = 0; round < 20000; ++round)
    {
        auto data = sample;
        damage.apply (data);
        // Damaged data often gives an invalid tree, which toDebugString has to accept as well.
        toDebugString (readTree (data.data(), data.size()));
    }
}

}
