#pragma once

#include "glue/link/MeterReading.h"
#include "glue/tree/ValueTreePathMapperWithIndex.h"
#include "tests/peer/PeerConnection.h"

#include <functional>
#include <memory>
#include <vector>

namespace Vantor::Test
{

/** Stands in for the control application: owns the state of some interfaces, and keeps it in step with every process
    that connects. What it receives goes to the log channels.
*/
class Peer final : private juce::ValueTree::Listener,
                   private juce::InterprocessConnectionServer
{
public:
    /** Listens on this machine only. Port 0 stands for any free one. */
    explicit Peer (const juce::ValueTree& deviceState, int port = 0);
    ~Peer() override;

    /** Returns the listening port, or -1 if it was taken. */
    int getPort() const { return getBoundPort(); }

    /** Returns the device state. Changes to it are sent to all connected processes. */
    juce::ValueTree& getState() { return state; }

    int getNumConnections() const { return static_cast<int> (connections.size()); }
    void send (const std::shared_ptr<ValueTreeSyncProtocol::Message>&);

    /** A device is named by its type, such as "dev0". A process takes only as many readings as its first message had. */
    void sendMeterData (const juce::Identifier& device, const std::vector<MeterReading>&);

    /** Writes bytes as they are, without any frame. */
    void sendBytes (const juce::MemoryBlock&);

    /** Sets a property, or prints the state: see the text commands of the DefaultHandler. */
    void executeCommand (const juce::String& text);

    /** Ends all connections, which takes their applications out of the state, and goes on listening. */
    void hangUp();

    /** The buttons of the dialog that the plug-ins ask for, or none. */
    juce::ValueTree getDialogButtons() const;

    /** Does what the control application does when the user presses a button. */
    void pressButton (const juce::ValueTree& button, bool dontAskAgain);

private:
    juce::InterprocessConnection* createConnectionObject() override;
    void valueTreePropertyChanged (juce::ValueTree&, const juce::Identifier&) override;
    void valueTreeChildAdded (juce::ValueTree&, juce::ValueTree&) override;
    void valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree&, int) override;
    void valueTreeChildOrderChanged (juce::ValueTree&, int, int) override;

    void report (const std::function<std::shared_ptr<ValueTreeSyncProtocol::Message>()>& buildMessage);
    juce::ValueTree getMessenger() const;

    juce::ValueTree state;
    ValueTreePathMapperWithIndex mapper;
    std::vector<std::unique_ptr<PeerConnection>> connections;
};

}
