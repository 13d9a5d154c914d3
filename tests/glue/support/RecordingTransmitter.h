#pragma once

#include "glue/sync/Decoder.h"
#include "glue/sync/Transmitter.h"
#include "tests/glue/support/RecordingHandler.h"

namespace Vantor::Test
{

/** Notes what would be sent, as a peer decodes it. */
class RecordingTransmitter : public Transmitter
{
public:
    void transmit (std::shared_ptr<ValueTreeSyncProtocol::Message> message) override
    {
        if (! shouldTransmit (message))
            return;

        const auto& frame = message->getEncodedMessage();
        decoder.processData (frame.getData(), frame.getSize(), nullptr);
    }

    /** One line for each message since the last call. */
    juce::String takeMessages() { return peer.takeLines(); }

private:
    RecordingHandler peer;
    ValueTreeSyncProtocol::Decoder decoder { peer, ValueTreeSyncProtocol::Decoder::Delivery::direct };
};

}
