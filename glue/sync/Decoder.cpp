/*
 * Cuts a byte stream into frames and turns the valid ones into handler calls. processData collects
 * the bytes in a buffer and lets findFrame judge what starts at the current position; a valid
 * frame goes through deliver to call, which runs the handler at once or posts the work. Meter
 * records skip the payload decoder and are checked against the size first seen for their name. The
 * buffer and these sizes belong to the receive thread, so a posted call must own its data.
 */
#include "glue/sync/Decoder.h"

#include "glue/sync/ByteReader.h"
#include "glue/sync/PayloadDecoder.h"
#include "glue/sync/Transmitter.h"
#include "glue/tree/Log.h"

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

// More than any real message; a damaged header must not make the decoder wait for gigabytes.
constexpr uint64_t largestPayload = uint64_t { 64 } << 20;

// Damaged bytes can look like the headers of many large payloads, which would all be checked.
constexpr uint64_t mostBytesCheckedInVain = uint64_t { 64 } << 20;

void logError (const std::exception& error)
{
    Log::write (Log::messageRX, juce::String (error.what()) + "\n", LogLevel::error);
}

}

Decoder::Decoder (Handler& handlerToCall, Delivery howToCall)
    : handler (handlerToCall),
      delivery (howToCall)
{
}

void Decoder::reset()
{
    buffer.clear();
    meterSizes.clear();
}

void Decoder::processData (const void* data, size_t size, Transmitter* context)
{
    if (data == nullptr || size == 0)
        return;

    const auto* bytes = static_cast<const uint8_t*> (data);

    // Each message of the connection begins with a frame, so a header that still waits for its payload was a damaged one.
    if (Frame first {}; ! buffer.empty() && findFrame (bytes, size, first) == Search::found)
        buffer.clear();

    buffer.insert (buffer.end(), bytes, bytes + size);

    size_t position = 0;
    uint64_t numCheckedInVain = 0;

    while (position < buffer.size())
    {
        // Zeroed for each search, so damage found in the header adds nothing to the count below; a
        // payload that failed its checksum adds its size.
        Frame frame {};
        const auto search = findFrame (buffer.data() + position, buffer.size() - position, frame);

        if (search == Search::incomplete)
            break;

        if (search == Search::damaged)
        {
            numCheckedInVain += frame.payloadSize;

            if (numCheckedInVain > mostBytesCheckedInVain)
                return buffer.clear();

            // The size in a damaged frame can't be relied on, so the search resumes at the next
            // byte.
            ++position;
            continue;
        }

        try
        {
            deliver (frame, context);
        }
        catch (const std::exception& error)
        {
            logError (error);
        }

        // Reached after a failure too, so a frame that throws is not delivered again.
        position += frame.totalSize;
    }

    // What remains, if anything, is a frame still waiting for bytes; the next call goes on from
    // its first byte.
    buffer.erase (buffer.begin(), buffer.begin() + static_cast<std::ptrdiff_t> (position));
}

Decoder::Search Decoder::findFrame (const uint8_t* data, size_t size, Frame& frame)
{
    const auto type = static_cast<uint8_t> (data[0] & typeBits);
    const auto sizeMask = static_cast<uint8_t> (data[0] & sizeMaskBits);
    const auto headerSize = headerSizeForSizeMask (sizeMask);

    if (! isMessageType (type) || headerSize == 0)
        return Search::damaged;

    if (size < headerSize)
        return Search::incomplete;

    const auto payloadSize = extractPayLoadSize (data + 1, sizeMask);

    // The header checksum must hold before the size is used, or a damaged size could make the
    // decoder wait for bytes that don't come.
    if (crc8 (data, headerSize - 1) != data[headerSize - 1] || payloadSize > largestPayload)
        return Search::damaged;

    frame.type = static_cast<MessageType> (type);
    frame.hasPathKey = (data[0] & pathKeyBit) != 0;
    frame.payload = data + headerSize;
    frame.payloadSize = static_cast<size_t> (payloadSize);
    // The extra byte is the payload's checksum: a 3-byte header and 10 bytes of payload make 14.
    frame.totalSize = headerSize + frame.payloadSize + 1;

    if (size < frame.totalSize)
        return Search::incomplete;

    return crc8 (frame.payload, frame.payloadSize) == data[frame.totalSize - 1] ? Search::found : Search::damaged;
}

void Decoder::deliver (const Frame& frame, Transmitter* context)
{
    if (frame.type == MessageType::meterData)
    {
        deliverMeterData (frame);
        return;
    }

    // What a command changes goes back to the peer like any other change of ours.
    call (frame.type == MessageType::command ? nullptr : context,
          decodePayload (frame.type, frame.hasPathKey, frame.payload, frame.payloadSize));
}

void Decoder::deliverMeterData (const Frame& frame)
{
    if (! handler.wantsMeterData())
        return;

    ByteReader payload (frame.payload, frame.payloadSize);
    const auto name = payload.readText();
    const auto size = payload.getNumBytesLeft();

    if (name.isEmpty() || size % meterRecordSize != 0)
        return;

    const juce::Identifier meter (name);

    // The first size seen for a meter stays in the map until reset; a message of another size is
    // dropped.
    if (meterSizes.try_emplace (meter, size).first->second != size || size == 0)
        return;

    // The records are copied because a posted call can run after the buffer has been erased.
    call (nullptr, [meter, records = juce::MemoryBlock (payload.getPosition(), size)] (Handler& receiver) {
        receiver.meterDataReceived (meter, records.getData(), records.getSize());
    });
}

// With direct delivery an exception travels up to processData, which logs it; a posted call runs
// outside that try block and needs its own.
template <typename Call>
void Decoder::call (Transmitter* context, Call&& handlerCall)
{
    if (delivery == Delivery::direct)
    {
        handlerCall (handler);
        return;
    }

    handler.liveness.post ([&receiver = handler, context, handlerCall = std::forward<Call> (handlerCall)] {
        const Transmitter::ScopedHold hold (context);

        // No message from the peer may crash the DAW.
        try
        {
            handlerCall (receiver);
        }
        catch (const std::exception& error)
        {
            logError (error);
        }
    });
}

}
