/*
 * Links one process to the shared state. Received bytes go through the decoder to the handler,
 * which applies them; outgoing messages wait on the sender's thread until the socket is there. The
 * applications that the other side adds are remembered, so that they can be removed once it has
 * gone.
 */
#include "tests/peer/PeerConnection.h"

#include "glue/tree/Identifiers.h"

#include <sys/socket.h>
#include <unistd.h>
#include <utility>

namespace Vantor::Test
{

PeerConnection::PeerConnection (const juce::ValueTree& state, ValueTreePathMapperWithIndex& mapper, std::function<void (PeerConnection&)> callback)
    : GlueConnectorWithTXThread ("Peer"),
      juce::InterprocessConnection (false, 0xf2b49e2c),
      onLost (std::move (callback)),
      handler (state, mapper, this)
{
}

PeerConnection::~PeerConnection()
{
    // The signal frees a sender that still waits for a socket, without which stopSending() could
    // wait for it in vain. The handle is closed last.
    disconnect (-1, Notify::no);
    isMade.signal();
    stopSending();
    ::close (ownHandle);
}

void PeerConnection::connectionMade()
{
    ownHandle = ::dup (getSocket()->getRawSocketHandle());
    isMade.signal();
}

void PeerConnection::sendBytes (const juce::MemoryBlock& bytes) const
{
    ::send (ownHandle, bytes.getData(), bytes.getSize(), MSG_NOSIGNAL);
}

void PeerConnection::noteApplications (const juce::ValueTree& added)
{
    // The connection is held while a message that it received is applied.
    if (! accepts (ValueTreeSyncProtocol::SendCondition::onlyWhileHeld))
        return;

    if (added.hasProperty (Id::pid))
        applications.push_back (added);

    for (const auto& child : added)
        noteApplications (child);
}

void PeerConnection::removeApplications()
{
    for (const auto& application : applications)
        application.getParent().removeChild (application, nullptr);
}

void PeerConnection::connectionLost()
{
    // This can arrive on the connection's own thread, and onLost deletes the connection, so the
    // call is handed over.
    liveness.post ([this] { onLost (*this); });
}

void PeerConnection::messageReceived (const juce::MemoryBlock& data)
{
    decoder.processData (data.getData(), data.getSize(), this);
}

void PeerConnection::sendMessageNow (const juce::MemoryBlock& encodedMessage)
{
    isMade.wait();
    sendMessage (encodedMessage);
}

}
