#pragma once

#include "glue/sync/GlueConnector.h"
#include "platform/LivenessToken.h"

#include <memory>
#include <mutex>
#include <vector>

namespace Vantor
{

/** A connector whose own thread writes the queued messages, one after the other.

    The thread starts with the next run of the message loop. The class that implements `sendMessageNow`
    must call `stopSending` in its destructor, after ending whatever a write may wait for.
*/
class GlueConnectorWithTXThread : public GlueConnector, private juce::Thread
{
public:
    /** An empty name becomes "GlueConnector" and the serial number. Message thread. */
    explicit GlueConnectorWithTXThread (const juce::String& name);
    ~GlueConnectorWithTXThread() override;

    void transmit (std::shared_ptr<ValueTreeSyncProtocol::Message>) override;

protected:
    /** Writes one frame to the connection. Sender thread. */
    virtual void sendMessageNow (const juce::MemoryBlock& encodedMessage) = 0;

    /** Drops what is queued. Any thread. */
    void discardUnsentMessages();

    /** Waits for the write that is under way; the queued messages stay unsent. Message thread. */
    void stopSending();

private:
    void run() override;
    void releaseOnMessageThread (std::shared_ptr<ValueTreeSyncProtocol::Message>);

    // A message can hold the last reference to a tree node, whose listeners belong to the message thread.
    std::mutex sentLock;
    std::vector<std::shared_ptr<ValueTreeSyncProtocol::Message>> sentMessages;

    bool isStopped = false;
    const Platform::LivenessToken liveness;
};

}
