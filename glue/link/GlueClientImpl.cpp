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
};

GlueClientImpl::Shared& GlueClientImpl::getShared()
{
    // Never deleted: a host that ends without deleting its plug-ins must not wait for their threads.
    static auto& shared = *new Shared;
    return shared;
}

void GlueClientImpl::setPorts (std::vector<int> ports)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);
    shared.ports = std::move (ports);
}

GlueClientImpl& GlueClientImpl::registerApp (GlueApp& app)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);

    if (shared.client == nullptr)
        shared.client.reset (new GlueClientImpl (shared.ports));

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

    // An application came in meanwhile.
    shared.client->dropSharedTree();
}

void GlueClientImpl::forEachApp (const std::function<void (GlueApp&)>& call)
{
    auto& shared = getShared();
    const juce::ScopedLock lock (shared.lock);

    // A call may make applications leave.
    for (auto* app : std::vector<GlueApp*> (shared.applications))
        if (std::find (shared.applications.begin(), shared.applications.end(), app) != shared.applications.end())
            call (*app);
}

void GlueClientImpl::forEachAppBelow (const juce::String& path, const std::function<void (GlueApp&)>& call)
{
    if (path.isEmpty())
        return; // names no node

    forEachApp ([&] (GlueApp& app) {
        if (("/" + app.getAttachmentPath() + "/").startsWith (path + "/"))
            call (app);
    });
}

GlueClientImpl::GlueClientImpl (std::vector<int> ports)
    : GlueConnectorWithTXThread ({}),
      juce::InterprocessConnection (false, magicNumber),
      synchroniser (std::make_unique<GlueClientVTSynchronizer> (*this)),
      decoder (*synchroniser),
      connectThread (std::make_unique<MakeConnection> (*this, std::move (ports))),
      deadConnectionCheck (500, ScopedTimer::Repeat::always, [this] { disconnectIfDead(); })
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
    // The framework holds a lock of its own here: wait for nothing.
    // A search among the ports for outgoing connections can end at its own socket.
    hasReachedItself = getSocket()->getBoundPort() == getSocket()->getPort();

    if (hasReachedItself)
        return;

    discardUnsentMessages();
    decoder.reset();
    sendingSide.emplace (getSocket()->getRawSocketHandle());
    connected = true;
    Log::writeGeneric ("GlueClient::connectionMade\r\n");

    // Directly, since it has to come first and no mute may stop it. The sender waits for the lock mentioned above.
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

    // Whoever hangs up without having sent a tree is not the control application.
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
    // The framework stops reading without a word after a damaged header.
    if (connected && ! isConnected())
        disconnect();
}

void GlueClientImpl::sendMessageNow (const juce::MemoryBlock& encodedMessage)
{
    if (connected)
        sendMessage (encodedMessage);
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

    // The control application has to hear of these additions, although they may answer a tree of its own.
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
    // A tree from the control application can hold this instance as it was before.
    const auto& applications = getShared().applications;

    return present[Id::pid] != appTree[Id::pid]
           || std::any_of (applications.begin(), applications.end(), [&] (const GlueApp* app) { return app->getAppTree() == present; });
}

}
