/*
 * Times the message format in three cases: random bytes, one property and an entire tree. The last
 * two encode a message and decode it at once within the loop, so their time covers both ways. The
 * decoders get a plain base handler and direct delivery, so no tree is updated here.
 */
#include "glue/sync/DecoderHandler.h"
#include "glue/sync/Encoder.h"
#include "tests/glue/support/DeviceTrees.h"

#include <benchmark/benchmark.h>

#include <random>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

// Feeds the encoded message to the decoder as one piece.
void decode (const Message& message, Decoder& decoder)
{
    const auto& frame = message.getEncodedMessage();
    decoder.processData (frame.getData(), frame.getSize(), nullptr);
}

void digestRandomBytes (benchmark::State& state)
{
    // A fixed seed gives the same million bytes in each run, and they are made before the timing
    // starts.
    std::mt19937 random (1);
    std::vector<uint8_t> data (1000000);

    for (auto& byte : data)
        byte = static_cast<uint8_t> (random());

    Decoder::Handler handler;

    for (auto _ : state)
    {
        // A new decoder each round, so that nothing left over from the previous bytes can change
        // how the next are read.
        Decoder decoder (handler, Decoder::Delivery::direct);
        decoder.processData (data.data(), data.size(), nullptr);
    }
}

void encodeAndDecodeProperty (benchmark::State& state)
{
    const juce::ValueTree channel ("channel3", { { "volume", -6.5 } });
    const auto volume = Descriptor::forProperty (channel, "volume");
    // 0 names the property by its full path, 1 by a number, which shows what the long path costs.
    const auto isByIndex = state.range (0) != 0;

    Decoder::Handler handler;
    Decoder decoder (handler, Decoder::Delivery::direct);

    for (auto _ : state)
        decode (isByIndex ? *Encoder::createMessage_setProperty (123456789, volume)
                          : *Encoder::createMessage_setProperty ("/dev/dev0/mixers/mixer0/channels/channel3/volume", volume),
                decoder);
}

void encodeAndDecodeEntireTree (benchmark::State& state)
{
    // Nine entries, so nine devices' worth of tree goes through each round.
    const auto tree = Test::makeDeviceState ({ 1, 2, 3, 4, 5, 6, 7, 8, 11 });
    Decoder::Handler handler;
    Decoder decoder (handler, Decoder::Delivery::direct);

    for (auto _ : state)
        decode (*Encoder::createMessage_setEntireTree (tree), decoder);
}

BENCHMARK (digestRandomBytes)->Unit (benchmark::kMillisecond);
BENCHMARK (encodeAndDecodeProperty)->ArgName ("byIndex")->Arg (0)->Arg (1);
BENCHMARK (encodeAndDecodeEntireTree)->Unit (benchmark::kMillisecond);

}

}
