/*
 * Keeps a tree of device state in step with the processes that connect. A change to the tree,
 * whether made here or decoded from a connection, reaches the listener methods, which build a
 * message from it and pass it to each connection. The mapper translates between trees and the keys
 * in the messages, so it has to follow each child that comes or goes. Connections are made on the
 * server's thread under the message manager's lock, and the list of them is otherwise used on the
 * message thread.
 */
#include "tests/peer/Peer.h"

#include "glue/sync/Encoder.h"
#include "glue/tree/Identifiers.h"
#include "glue/tree/Log.h"

#include <algorithm>
#include <utility>

namespace Vantor::Test
{

using namespace ValueTreeSyncProtocol;

namespace
{

/** Creates the messenger node with all its properties, since properties added later would not be sent. */
juce::ValueTree makeMessenger()
{
    juce::ValueTree messenger { Id::VantorMessenger, {}, { juce::ValueTree (Id::messageButtons) } };

    for (const auto& flag : { Id::showInfoMessage, Id::showErrorMessage, Id::showDontAsk })
        messenger.setProperty (flag, false, nullptr);

    for (const auto& text : { Id::infoMessageTitle, Id::infoMessageTitleColor, Id::infoMessageText, Id::errorMessageTitle,
                              Id::errorMessageText, Id::errorMessageTextColor, Id::errorMessageBackgroundColor })
        messenger.setProperty (text, "", nullptr);

    for (const auto& number : { Id::errorMessageWidth, Id::errorMessageHeight, Id::errorTitleSize, Id::errorBodySize })
        messenger.setProperty (number, 0, nullptr);

    return messenger;
}

}

Peer::Peer (const juce::ValueTree& deviceState, int port)
    : state (deviceState), mapper ({})
{
    // The messenger goes in before the mapper reads the tree and before this object listens, so it
    // gets its keys with the rest and causes no message. The copied tree still refers to the
    // caller's data.
    state.getOrCreateChildWithName (Id::Apps, nullptr).appendChild (makeMessenger(), nullptr);
    mapper.setRootAndGroup (state);
    state.addListener (this);
    beginWaitingForSocket (port, "127.0.0.1");
}

Peer::~Peer()
{
    // Listening ends first, so that no connection can be added while the others are ended. The
    // listener goes last, as ending them still changes the state.
    stop();
    hangUp();
    state.removeListener (this);
}

juce::InterprocessConnection* Peer::createConnectionObject()
{
    // This runs on the server's thread, while everything else here belongs to the message thread.
    const juce::MessageManagerLock lock (juce::Thread::getCurrentThread());

    // The wait for the lock ends without it when this thread is told to stop. The destructor does
    // that from the message thread, and the two would otherwise wait for each other.
    if (! lock.lockWasGained())
        return nullptr;

    connections.push_back (std::make_unique<PeerConnection> (state, mapper, [this] (PeerConnection& lost) {
        const auto isLost = [&lost] (const auto& connection) { return connection.get() == &lost; };
        const auto position = std::find_if (connections.begin(), connections.end(), isLost);
        // The connection leaves the list before its applications leave the state, so the deletions
        // go to the others and not to the one that is lost. It stays alive until the end of this
        // function because its own list of applications is still needed.
        const auto ended = std::move (*position);
        connections.erase (position);
        ended->removeApplications();
    }));

    return connections.back().get();
}

void Peer::executeCommand (const juce::String& text)
{
    Decoder::DefaultHandler (state, mapper, nullptr).handleMessage_command (text);
}

void Peer::hangUp()
{
    // The list is emptied first, so the deletions that follow are sent to nobody.
    for (const auto& ended : std::exchange (connections, {}))
        ended->removeApplications();
}

void Peer::send (const std::shared_ptr<Message>& message)
{
    // The connection that sent the change is held, so it gets no echo.
    for (auto& connection : connections)
        connection->transmit (message);
}

void Peer::sendMeterData (const juce::Identifier& device, const std::vector<MeterReading>& readings)
{
    // The name ends with a zero byte, and each reading takes 12 bytes: "dev0" with 72 readings
    // makes 5 + 864 = 869 bytes.
    juce::MemoryOutputStream payload;
    payload.writeString (device.toString());

    for (const auto& reading : readings)
    {
        payload.writeInt (reading.clip); // with its three bytes of padding
        payload.writeFloat (reading.peakDb);
        payload.writeFloat (reading.levelDb);
    }

    send (Encoder::buildMessage (MessageType::meterData, payload.getData(), payload.getDataSize(), {},
                                 SendCondition::always, false));
}

void Peer::sendBytes (const juce::MemoryBlock& bytes)
{
    for (auto& connection : connections)
        connection->sendBytes (bytes);
}

void Peer::report (const std::function<std::shared_ptr<Message>()>& buildMessage)
{
    // A key or descriptor that cannot be found must not throw into the code that changed the tree,
    // so the error is logged and the message dropped.
    try
    {
        send (buildMessage());
    }
    catch (const std::exception& error)
    {
        Log::writeGenericError (juce::String (error.what()) + "\n");
    }
}

void Peer::valueTreePropertyChanged (juce::ValueTree& tree, const juce::Identifier& property)
{
    report ([&] {
        const auto key = mapper.keyForProperty (tree, property);
        const auto descriptor = Descriptor::forProperty (tree, property);
        // The tree also reports a property that was removed, which by now is missing.
        return tree.hasProperty (property) ? Encoder::createMessage_setProperty (key, descriptor)
                                           : Encoder::createMessage_deleteItem (key, descriptor);
    });
}

void Peer::valueTreeChildAdded (juce::ValueTree&, juce::ValueTree& child)
{
    for (auto& connection : connections)
        connection->noteApplications (child);

    // The new subtree needs its keys before the message can name it.
    mapper.addSubtree (child);
    report ([&] { return Encoder::createMessage_setTree (mapper.keyForTree (child), child); });
}

void Peer::valueTreeChildRemoved (juce::ValueTree&, juce::ValueTree& child, int)
{
    // Here the message comes first, since the mapper is about to forget the key.
    report ([&] { return Encoder::createMessage_deleteItem (mapper.keyForTree (child), Descriptor::forTree (child)); });
    mapper.removeTreeRecursively (child);
}

void Peer::valueTreeChildOrderChanged (juce::ValueTree& parent, int oldIndex, int newIndex)
{
    report ([&] { return Encoder::createMessage_moveChild (mapper.keyForTree (parent), oldIndex, newIndex, Descriptor::forTree (parent)); });
}

juce::ValueTree Peer::getMessenger() const
{
    return state.getChildWithName (Id::Apps).getChildWithName (Id::VantorMessenger);
}

juce::ValueTree Peer::getDialogButtons() const
{
    const auto messenger = getMessenger();
    const auto isShown = messenger[Id::showInfoMessage] || messenger[Id::showErrorMessage];
    return isShown ? messenger.getChildWithName (Id::messageButtons) : juce::ValueTree();
}

void Peer::pressButton (const juce::ValueTree& button, bool dontAskAgain)
{
    const bool value = button[Id::buttonBooleanValue];

    if (const auto path = button[Id::buttonBooleanPath].toString(); path.isNotEmpty())
    {
        const auto& target = mapper.descriptorForKey (path);
        // The sign says whether to ask again: a button with the value true stores 1 for "always"
        // and -1 for a single press, one with false stores 2 or -2.
        const auto choice = value ? 1 : 2;
        auto owner = target.tree;

        if (target.name == Id::recallDeviceStatePreference)
            owner.setProperty (target.name, dontAskAgain ? choice : -choice, nullptr);
        else
            owner.setProperty (target.name, value, nullptr);
    }

    if (button[Id::buttonDismisses])
    {
        // These go out like any other change, so the dialog closes in the connected processes too.
        // A flag that was already false causes no message.
        auto messenger = getMessenger();
        messenger.setProperty (Id::showInfoMessage, false, nullptr);
        messenger.setProperty (Id::showErrorMessage, false, nullptr);
    }
}

}
