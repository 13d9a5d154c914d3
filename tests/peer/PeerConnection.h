#pragma once

#include "glue/sync/DefaultHandler.h"
#include "glue/sync/GlueConnectorWithTXThread.h"

#include <functional>
#include <vector>

namespace Vantor::Test
{

/** The stand-in's end of the link to one process. */
class PeerConnection final : public GlueConnectorWithTXThread,
                             public juce::InterprocessConnection
{
public:
    /** The function is called on the message thread when the other side has gone. */
    PeerConnection (const juce::ValueTree& state, ValueTreePathMapperWithIndex&, std::function<void (PeerConnection&)> onLost);
    ~PeerConnection() override;

    /** Writes bytes as they are, without any frame. */
    void sendBytes (const juce::MemoryBlock&) const;

    /** Remembers the applications in a subtree if the other side is just adding it. */
    void noteApplications (const juce::ValueTree& added);

    /** Takes the other side's applications out of the state, as it can no longer do that itself. */
    void removeApplications();

private:
    void connectionMade() override;
    void connectionLost() override;
    void messageReceived (const juce::MemoryBlock&) override;
    void sendMessageNow (const juce::MemoryBlock& encodedMessage) override;

    const std::function<void (PeerConnection&)> onLost;
    ValueTreeSyncProtocol::Decoder::DefaultHandler handler;
    ValueTreeSyncProtocol::Decoder decoder { handler };
    std::vector<juce::ValueTree> applications;
    juce::WaitableEvent isMade { true }; // the sender's thread can start before the framework has set the socket
    int ownHandle = -1; // a duplicate of the socket's handle: the framework may delete its object at any moment
    const Platform::LivenessToken liveness;
};

}
