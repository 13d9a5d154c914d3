#pragma once

#include "glue/sync/Format.h"

#include <juce_core/juce_core.h>

#include <map>
#include <vector>

namespace Vantor
{

class Transmitter;

}

namespace Vantor::ValueTreeSyncProtocol
{

/** Finds the frames in the received bytes, however they were split, and calls the handler for each.

    Damaged bytes are skipped one by one until a valid frame begins, at the latest with the next message of the connection.
    The calls are posted to the message thread in the order of the frames, and are dropped once the handler is destroyed.
*/
class Decoder
{
public:
    class Handler;
    class DefaultHandler;

    enum class Delivery
    {
        postedToMessageThread,
        direct // on the thread that hands over the bytes, without a hold
    };

    /** The handler must live as long as the decoder. */
    explicit Decoder (Handler&, Delivery = Delivery::postedToMessageThread);

    /** Discards a partial frame. Call it before the first bytes of each connection. Receive thread. */
    void reset();

    /** Takes received bytes. The context, if any, is held while a change is applied, and must live as long as the
        handler. Receive thread; one call at a time.
    */
    void processData (const void* data, size_t size, Transmitter* context);

private:
    struct Frame
    {
        MessageType type;
        bool hasPathKey;
        const uint8_t* payload;
        size_t payloadSize;
        size_t totalSize;
    };

    enum class Search
    {
        found,
        incomplete,
        damaged
    };

    static Search findFrame (const uint8_t* data, size_t size, Frame&);
    void deliver (const Frame&, Transmitter* context);
    void deliverMeterData (const Frame&);

    template <typename Call>
    void call (Transmitter* context, Call&&);

    Handler& handler;
    const Delivery delivery;
    std::vector<uint8_t> buffer;
    std::map<juce::Identifier, size_t> meterSizes; // the size of each meter's first message, which later ones must match
};

}
