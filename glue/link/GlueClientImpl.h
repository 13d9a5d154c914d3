#pragma once

#include "glue/link/GlueClient.h"
#include "glue/link/ScopedTimer.h"
#include "glue/sync/Decoder.h"
#include "glue/sync/GlueConnectorWithTXThread.h"
#include "platform/SendingSide.h"

#include <array>
#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

namespace Vantor
{

class GlueApp;

/** This process's link to the control application: it connects, holds the device state that it receives, and attaches the
    trees of all registered applications to that state.

    It is created when the first application registers and deleted when the last one leaves, both with the message manager
    locked. docs/link.md describes its threads.
*/
class GlueClientImpl final : public GlueClient,
                             public GlueConnectorWithTXThread,
                             private juce::InterprocessConnection
{
public:
    /** The ports at which the control application may listen. Port 0 never connects: it only adds a pause to each pass. */
    static constexpr std::array<int, 8> controlApplicationPorts { 53435, 61367, 4677, 24110, 36218, 18140, 6414, 0 };

    ~GlueClientImpl() override;

    static GlueClientImpl& registerApp (GlueApp&);
    static void unregisterApp (GlueApp&);

    /** Replaces the ports that the next client of this process tries, for tests. */
    static void setPorts (std::vector<int> ports);

    /** Replaces the clock, in milliseconds, that the next client of this process reads, for tests. Any thread calls it. */
    static void setClock (std::function<juce::uint32()>);

    void sendCommand (const juce::String& text) override;
    void setCommandCallback (GlueApp& owner, std::function<void (juce::String)> callback) override;

    /** Any thread. Without a connection the message is lost: the next one begins with the whole tree. */
    void transmit (std::shared_ptr<ValueTreeSyncProtocol::Message>) override;

private:
    class MakeConnection;
    class GlueClientVTSynchronizer;
    struct Shared;

    explicit GlueClientImpl (const Shared&);

    static Shared& getShared();
    static void releaseSharedInstance();
    static void forEachApp (const std::function<void (GlueApp&)>&);
    static void forEachAppBelow (const juce::String& path, const std::function<void (GlueApp&)>&);

    // Message thread
    void startMakingConnection();
    void endConnection();
    void sayGoodbye();
    void dropSharedTree();
    void disconnectIfDead();
    void resetSharedTree (const juce::ValueTree&);
    bool callCommandCallback (const juce::String& arguments);
    void attachApp (GlueApp&);
    static void detach (GlueApp&);
    static bool isRival (const juce::ValueTree& present, const juce::ValueTree& appTree);

    // Connect thread
    bool connectTo (int port, int timeoutMs);
    void connectionMade() override;

    // Receive thread; connectionLost also on the thread that disconnects
    void messageReceived (const juce::MemoryBlock&) override;
    void connectionLost() override;

    // Sender thread
    void sendMessageNow (const juce::MemoryBlock& encodedMessage) override;

    const std::function<juce::uint32()> clock;
    std::atomic<bool> connected { false };
    std::atomic<juce::uint32> connectionTimeMs { 0 };
    std::mutex writing; // taken for as long as the sender thread writes
    bool hasReachedItself = false; // connect thread
    std::optional<Platform::SendingSide> sendingSide; // connect thread; message thread once the connect thread has ended
    juce::ValueTree sharedTree;
    GlueApp* commandOwner = nullptr;
    std::function<void (juce::String)> commandCallback;

    const std::unique_ptr<GlueClientVTSynchronizer> synchroniser;
    ValueTreeSyncProtocol::Decoder decoder;
    const std::unique_ptr<MakeConnection> connectThread;
    const ScopedTimer deadConnectionCheck;
    const Platform::LivenessToken liveness;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (GlueClientImpl)
};

}
