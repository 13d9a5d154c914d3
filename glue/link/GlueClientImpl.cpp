#include "glue/link/GlueClientImpl.h"

#include "glue/link/GlueApp.h"
#include "glue/link/GlueClientVTSynchronizer.h"
#include "glue/link/MakeConnection.h"
#include "glue/sync/Encoder.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/Log.h"
#include "glue/tree/TypePaths.h"

#include <algorithm>
#include <iostream>
#include <utility>

namespace Vantor
{

using namespace ValueTreeSyncProtocol;

namespace
{

constexpr juce::uint32 magicNumber = 0xf2b49e2c;
constexpr juce::uint32 longestGoodbyeMs = 500;
constexpr juce::uint32 longestWaitForTreeMs = 5000;
constexpr int longestWriteMs = 5000;

/** Removes nodes without properties and children, from the leaves up. */
void pruneEmptyBranches (juce::ValueTree tree)
{
    if (! tree.isValid() || tree.getNumProperties() > 0)
        return;

    for (int i = tree.getNumChildren(); --i >= 0;)
        pruneEmptyBranches (tree.getChild (i));

    if (tree.getNumChildren() == 0 && ! tree.hasType (Id::Apps) && ! tree.hasType (Id::dev))
        tree.getParent().removeChild (tree, nullptr);
}

}

/** What all applications of this process share. The client's own threads never take the lock. */
struct GlueClientImpl::Shared
{
    juce::CriticalSection lock;
    std::vector<GlueApp*> applications;
    std::unique_ptr<GlueClientImpl> client;
    std::vector<int> ports { controlApplicationPorts.begin(), controlApplicationPorts.end() };
    std::function<juce::uint32()> clock = juce::Time::getMillisecondCounter;
};

GlueClientImpl::Shared& GlueClientImpl::getShared()
{
    // This is never deleted: a DAW that exits without deleting its plug-ins must not wait for their threads.
    static auto& shared = *new Shared;
    return shared;
}

void GlueClientImpl::setPorts (std::vector<int> ports)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);
    shared.ports = std::move (ports);
}

void GlueClientImpl::setClock (std::function<juce::uint32()> clock)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);
    shared.clock = std::move (clock);
}

GlueClientImpl& GlueClientImpl::registerApp (GlueApp& app)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);

    if (shared.client == nullptr)
        shared.client.reset (new GlueClientImpl (shared));

    shared.applications.push_back (&app);
    shared.client->attachApp (app);
    return *shared.client;
}

void GlueClientImpl::unregisterApp (GlueApp& app)
{
    auto& shared = getShared();

    {
        const juce::ScopedLock lock (shared.lock);
        auto& applications = shared.applications;
        applications.erase (std::remove (applications.begin(), applications.end(), &app), applications.end());

        if (shared.client->commandOwner == &app)
            shared.client->commandCallback = nullptr;

        detach (app);

        if (! applications.empty())
            return;
    }

    releaseSharedInstance();
}

void GlueClientImpl::releaseSharedInstance()
{
    auto& shared = getShared();
    shared.client->endConnection();

    {
        const juce::ScopedLock lock (shared.lock);

        if (shared.applications.empty())
        {
            shared.client.reset();
            return;
        }
    }

    // Another application has registered meanwhile.
    shared.client->dropSharedTree();
}

void GlueClientImpl::forEachApp (const std::function<void (GlueApp&)>& call)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);

    // Iterate over a copy, since a call may unregister applications.
    for (auto* app : std::vector<GlueApp*> (shared.applications))
        if (std::find (shared.applications.begin(), shared.applications.end(), app) != shared.applications.end())
            call (*app);
}

void GlueClientImpl::forEachAppBelow (const juce::String& path, const std::function<void (GlueApp&)>& call)
{
    if (path.isEmpty())
        return; // the path names no node

    forEachApp ([&] (GlueApp& app) {
        if (("/" + app.getAttachmentPath() + "/").startsWith (path + "/"))
            call (app);
    });
}

GlueClientImpl::GlueClientImpl (const Shared& shared)
    : GlueConnectorWithTXThread ({}),
      juce::InterprocessConnection (false, magicNumber),
      clock (shared.clock),
      synchroniser (std::make_unique<GlueClientVTSynchronizer> (*this)),
      decoder (*synchroniser),
      connectThread (std::make_unique<MakeConnection> (*this, shared.ports)),
      deadConnectionCheck (500, ScopedTimer::Repeat::always, [this] {
          // If the message thread was busy, a tree may still be waiting behind this call.
          liveness.post ([this] { disconnectIfDead(); });
      })
{
    startMakingConnection();
}

GlueClientImpl::~GlueClientImpl()
{
    endConnection();
    stopSending();
}

void GlueClientImpl::startMakingConnection()
{
    Log::writeGeneric ("GlueClient::startMakingConnection\r\n");
    connectThread->start();
}

void GlueClientImpl::endConnection()
{
    connectThread->stop();

    if (connected && sharedTree.isValid())
        sayGoodbye();

    connected = false;
    sendingSide.reset();
    disconnect (-1, Notify::no);
}

void GlueClientImpl::sayGoodbye()
{
    // The peer closes the connection when it has read what the last application wrote, unless it is stuck.
    const auto start = juce::Time::getMillisecondCounter();
    const auto mayWait = [start] { return juce::Time::getMillisecondCounter() - start < longestGoodbyeMs; };

    while (connected && hasUnsentMessages() && mayWait())
        juce::Thread::sleep (1);

    connected = false;
    sendingSide->end();

    while (isConnected() && mayWait())
        juce::Thread::sleep (1);
}

bool GlueClientImpl::connectTo (int port, int timeoutMs)
{
    hasReachedItself = false;
    sendingSide.reset();

    if (! connectToSocket ("localhost", port, timeoutMs))
        return false;

    if (hasReachedItself)
        disconnect();

    return ! hasReachedItself;
}

void GlueClientImpl::connectionMade()
{
    // The framework holds its own lock during this callback, so nothing here may wait. If the port lies in the range for
    // outgoing connections, the socket can have connected to itself.
    hasReachedItself = getSocket()->getBoundPort() == getSocket()->getPort();

    if (hasReachedItself)
        return;

    discardUnsentMessages();
    decoder.reset();
    sendingSide.emplace (getSocket()->getRawSocketHandle(), longestWriteMs);
    connectionTimeMs = clock();
    connected = true;
    Log::writeGeneric ("GlueClient::connectionMade\r\n");

    // The request bypasses the queue, since it must come first and must not be muted. The sender thread waits for the
    // framework's lock meanwhile.
    sendMessage (Encoder::createMessage_getEntireTree()->getEncodedMessage());
}

void GlueClientImpl::messageReceived (const juce::MemoryBlock& data)
{
    if (connected)
        decoder.processData (data.getData(), data.getSize(), this);
}

void GlueClientImpl::connectionLost()
{
    if (connected.exchange (false))
        liveness.post ([this] { dropSharedTree(); });
}

void GlueClientImpl::dropSharedTree()
{
    if (connected)
        return; // a newer search has succeeded since this call was posted

    // A peer that disconnects without having sent a tree is not the control application.
    if (! sharedTree.isValid())
        return connectThread->resume();

    {
        const juce::ScopedLock lock (getShared().lock);

        forEachApp ([] (GlueApp& app) {
            app.glueConnectionLost();
            detach (app);
        });

        pruneEmptyBranches (sharedTree);
        resetSharedTree ({});
    }

    startMakingConnection();
}

void GlueClientImpl::disconnectIfDead()
{
    const std::unique_lock lock (writing, std::try_to_lock);

    // During a write the framework may hold its own lock until the peer reads on.
    if (! connected || ! lock.owns_lock())
        return;

    // After a damaged header the framework stops reading without reporting a lost connection. A peer that sends no tree is
    // not the control application.
    if (! isConnected() || (! sharedTree.isValid() && clock() - connectionTimeMs > longestWaitForTreeMs))
        disconnect();
}

void GlueClientImpl::sendMessageNow (const juce::MemoryBlock& encodedMessage)
{
    const std::lock_guard lock (writing);

    // A peer that has stopped reading may have got half a message, so nothing more can be sent to it.
    if (connected && ! sendMessage (encodedMessage))
        connectionLost();
}

void GlueClientImpl::transmit (std::shared_ptr<Message> message)
{
    if (connected)
        GlueConnectorWithTXThread::transmit (std::move (message));
}

void GlueClientImpl::sendCommand (const juce::String& text)
{
    transmit (Encoder::createMessage_command (text));
}

void GlueClientImpl::setCommandCallback (GlueApp& owner, std::function<void (juce::String)> callback)
{
    const juce::ScopedLock lock (getShared().lock);
    commandOwner = &owner;
    commandCallback = std::move (callback);
}

bool GlueClientImpl::callCommandCallback (const juce::String& arguments)
{
    const juce::ScopedLock lock (getShared().lock);

    // The call may replace the callback, or make its owner leave.
    const auto callback = commandCallback;

    if (callback == nullptr)
        return false;

    callback (arguments);
    return true;
}

void GlueClientImpl::resetSharedTree (const juce::ValueTree& tree)
{
    if (tree == sharedTree)
        return;

    const juce::ScopedLock lock (getShared().lock);
    sharedTree = tree;
    synchroniser->setRootTree (tree);

    if (! tree.isValid())
        return;

    if (! tree.hasType (Id::root))
        std::cout << "ohoh" << std::endl;

    forEachApp ([this] (GlueApp& app) { attachApp (app); });
}

void GlueClientImpl::attachApp (GlueApp& app)
{
    const auto& path = app.getAttachmentPath();

    if (! sharedTree.isValid() || path.isEmpty() || path.endsWithChar ('/'))
        return;

    // These additions must be sent, even while a tree from the control application is being applied.
    const ScopedHoldRelease release (this);
    auto place = getOrCreateTreeByTypePath (path, sharedTree);
    auto appTree = app.getAppTree();

    if (appTree.getParent() == place)
        return;

    detach (app);

    if (const auto present = place.getChildWithName (appTree.getType()); present.isValid())
    {
        if (isRival (present, appTree))
        {
            std::cout << "Another instance of " << appTree.getType().toString()
                      << " already open and attached to same point: " << path
                      << " This instance will quit." << std::endl;
            appTree.setProperty (Id::shouldQuit, true, nullptr);
            return;
        }

        place.removeChild (present, nullptr);
    }

    place.appendChild (appTree, nullptr);
}

void GlueClientImpl::detach (GlueApp& app)
{
    app.getAppTree().getParent().removeChild (app.getAppTree(), nullptr);
}

bool GlueClientImpl::isRival (const juce::ValueTree& present, const juce::ValueTree& appTree)
{
    // A tree from the control application can contain a stale copy of this instance.
    const auto& applications = getShared().applications;

    return present[Id::pid] != appTree[Id::pid]
           || std::any_of (applications.begin(), applications.end(), [&] (const GlueApp* app) { return app->getAppTree() == present; });
}

}
