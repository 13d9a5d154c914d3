#pragma once

#include "glue/sync/Message.h"

#include <atomic>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <unordered_set>
#include <vector>

namespace Vantor
{

/** Every outgoing message passes through here: decides whether it may be sent, and queues it if so.

    A newer value of a property replaces the queued one, so that a dragged fader costs one message. Commands are sent
    after everything else.
*/
class Transmitter
{
public:
    using MessagePointer = std::shared_ptr<ValueTreeSyncProtocol::Message>;

    Transmitter() = default;
    virtual ~Transmitter() = default;

    Transmitter (const Transmitter&) = delete;
    Transmitter& operator= (const Transmitter&) = delete;

    virtual std::string getName() const { return {}; }

    /** Queues the message, or drops it when `shouldTransmit` refuses it. Any thread. */
    virtual void transmit (MessagePointer);

    /** Whether the message may be sent now; for a null message, whether the transmitter is not muted. Any thread. */
    bool shouldTransmit (const MessagePointer&) const;

    /** Whether a message with this condition would pass: it need not be built otherwise. Any thread. */
    bool accepts (ValueTreeSyncProtocol::SendCondition) const;

    class ScopedHold;
    class ScopedHoldRelease;
    class ScopedMute;

protected:
    /** The next message to send; none when the queue is empty. The one before it counts as sent. Sender thread. */
    MessagePointer takeOldestMessage();

    /** Empties the queue. Any thread. */
    std::vector<MessagePointer> takeAllMessages();

    /** Whether a message waits or is being sent. Any thread. */
    bool hasUnsentMessages();

private:
    /** Hashes and compares queued values by the property that they are for. */
    struct SameProperty
    {
        size_t operator() (const MessagePointer*) const;
        bool operator() (const MessagePointer*, const MessagePointer*) const;
    };

    std::atomic<bool> held { false };
    std::atomic<uint8_t> muteBits { 0 };

    std::mutex queueLock; // guards all below
    std::deque<MessagePointer> queue;
    std::unordered_set<MessagePointer*, SameProperty, SameProperty> replaceable; // the values in the queue that newer ones replace
    std::deque<MessagePointer> commands; // wait until the queue is empty
    bool isSending = false;
};

/** Holds the transmitter while a received message is applied, so that its changes are not sent back. The destructor
    always ends the hold, even a nested one.
*/
class Transmitter::ScopedHold
{
public:
    explicit ScopedHold (Transmitter* transmitterOrNull);
    ~ScopedHold();

    ScopedHold (const ScopedHold&) = delete;
    ScopedHold& operator= (const ScopedHold&) = delete;

private:
    Transmitter* const transmitter;
};

/** Lets changes of our own pass although a received message is being applied. */
class Transmitter::ScopedHoldRelease
{
public:
    explicit ScopedHoldRelease (Transmitter* transmitterOrNull);
    ~ScopedHoldRelease();

    ScopedHoldRelease (const ScopedHoldRelease&) = delete;
    ScopedHoldRelease& operator= (const ScopedHoldRelease&) = delete;

private:
    Transmitter* const transmitter; // null when there was no hold
};

/** Stops local changes from being sent. A nested mute does nothing: the outermost one ends the muting. */
class Transmitter::ScopedMute
{
public:
    /** Each user of mutes has a bit of its own. */
    enum Bit
    {
        sideEffects = 0,
        placeholderTrees = 2
    };

    ScopedMute (Transmitter* transmitterOrNull, Bit);
    ~ScopedMute();

    ScopedMute (const ScopedMute&) = delete;
    ScopedMute& operator= (const ScopedMute&) = delete;

private:
    Transmitter* const transmitter; // null while another scope mutes
    const uint8_t mask;
};

}
