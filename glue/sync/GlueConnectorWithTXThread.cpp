/*
 * Sends queued messages on a separate thread. transmit queues a message and wakes the thread; run
 * takes one at a time, writes it and passes it to the message thread for release.
 */
#include "glue/sync/GlueConnectorWithTXThread.h"

#include "platform/BrokenPipes.h"

namespace Vantor
{

using ValueTreeSyncProtocol::Message;

GlueConnectorWithTXThread::GlueConnectorWithTXThread (const juce::String& name)
    : juce::Thread (name.isNotEmpty() ? name : "GlueConnector" + juce::String (serialNumber))
{
    // A thread started right here could call sendMessageNow before the derived object is built.
    // The flag covers a stopSending that comes before the posted call.
    liveness.post ([this] {
        if (! isStopped)
            startThread();
    });
}

GlueConnectorWithTXThread::~GlueConnectorWithTXThread()
{
    jassert (! isThreadRunning()); // the derived class forgot to call stopSending
    stopSending();
}

void GlueConnectorWithTXThread::transmit (std::shared_ptr<Message> message)
{
    Transmitter::transmit (std::move (message));
    notify();
}

void GlueConnectorWithTXThread::discardUnsentMessages()
{
    for (auto& message : takeAllMessages())
        releaseOnMessageThread (std::move (message));
}

void GlueConnectorWithTXThread::stopSending()
{
    isStopped = true;
    stopThread (-1);
}

void GlueConnectorWithTXThread::run()
{
    Platform::ignoreBrokenPipes();

    while (! threadShouldExit())
    {
        if (auto message = takeOldestMessage())
        {
            if (! threadShouldExit())
                sendMessageNow (message->getEncodedMessage());

            releaseOnMessageThread (std::move (message));
        }
        else
        {
            // A notify that arrives between the empty take and this wait is not lost: the thread's
            // event stays signalled until a wait consumes it.
            wait (-1);
        }
    }
}

void GlueConnectorWithTXThread::releaseOnMessageThread (std::shared_ptr<Message> message)
{
    const std::lock_guard lock (sentLock);
    sentMessages.push_back (std::move (message));

    // Only the first message of a batch posts a call; later ones join the vector until that call
    // swaps it out.
    if (sentMessages.size() > 1)
        return; // the call that releases them is under way

    liveness.post ([this] {
        std::vector<std::shared_ptr<Message>> released; // destroyed after the lock is released, since that may call listeners
        const std::lock_guard releaseLock (sentLock);
        released.swap (sentMessages);
    });
}

}
