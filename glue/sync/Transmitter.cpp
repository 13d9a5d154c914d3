/*
 * Filters outgoing messages and queues those that may pass. transmit applies the hold and mute
 * state, then puts a property value in the place of a queued older one or appends the message.
 * takeOldestMessage serves the main queue first and the commands once it is empty. The scoped
 * classes change the atomic hold and mute flags, which are read without the queue lock.
 */
#include "glue/sync/Transmitter.h"

#include "glue/tree/NodeHash.h"

#include <functional>
#include <utility>

namespace Vantor
{

using ValueTreeSyncProtocol::MessageType;
using ValueTreeSyncProtocol::SendCondition;

size_t Transmitter::SameProperty::operator() (const MessagePointer* message) const
{
    const auto& property = (*message)->getDescriptor();
    // Identifiers are pooled, so equal names share one address and hashing the pointer is enough.
    return NodeHash() (property.tree) ^ std::hash<const void*>() (property.name.getCharPointer().getAddress());
}

bool Transmitter::SameProperty::operator() (const MessagePointer* first, const MessagePointer* second) const
{
    const auto &a = (*first)->getDescriptor(), &b = (*second)->getDescriptor();
    return a.name == b.name && a.tree == b.tree;
}

void Transmitter::transmit (MessagePointer message)
{
    // Hold and mute count at the time of this call: a message that is already queued is still sent
    // when a hold begins.
    if (message == nullptr || ! shouldTransmit (message))
        return;

    const auto type = message->getType();
    const std::lock_guard lock (queueLock);

    if (type == MessageType::command)
    {
        commands.push_back (std::move (message));
        return;
    }

    if (type == MessageType::setProperty)
    {
        // The set holds addresses of queue slots, which a deque keeps valid while items are added
        // at the back and removed at the front. The new value takes over the old one's slot and so
        // its turn: 1 and then 2 for one property sends just 2.
        if (const auto older = replaceable.find (&message); older != replaceable.end())
        {
            (*older)->swap (message); // the old message is released after the lock
            return;
        }
    }

    queue.push_back (std::move (message));

    // A newer value must not move in front of a change of structure: it would reach the old node.
    if (type == MessageType::setProperty)
        replaceable.insert (&queue.back());
    else if (type != MessageType::getEntireTree)
        replaceable.clear();
}

bool Transmitter::shouldTransmit (const MessagePointer& message) const
{
    return accepts (message == nullptr ? SendCondition::always : message->getSendCondition());
}

bool Transmitter::accepts (SendCondition condition) const
{
    // A mute comes before the condition, so even SendCondition::always is refused.
    if (muteBits != 0)
        return false;

    switch (condition)
    {
        case SendCondition::unlessHeld:
            return ! held;
        case SendCondition::always:
            return true;
        case SendCondition::onlyWhileHeld:
            return held;
    }

    return false;
}

Transmitter::MessagePointer Transmitter::takeOldestMessage()
{
    const std::lock_guard lock (queueLock);
    auto& next = queue.empty() ? commands : queue;
    // Stays true until the next take, because only then is the message handed out now known to be
    // done.
    isSending = ! next.empty();

    if (next.empty())
        return {};

    // The entry must go while the slot still holds its message, since hashing reads it. With
    // value, setTree, value queued for one property, the entry points to the later slot; the
    // address check keeps it when the first value is taken.
    if (const auto entry = replaceable.find (&next.front()); entry != replaceable.end() && *entry == &next.front())
        replaceable.erase (entry);

    auto oldest = std::move (next.front());
    next.pop_front();
    return oldest;
}

std::vector<Transmitter::MessagePointer> Transmitter::takeAllMessages()
{
    const std::lock_guard lock (queueLock);
    std::vector<MessagePointer> all;

    for (auto* waiting : { &queue, &commands })
    {
        all.insert (all.end(), waiting->begin(), waiting->end());
        waiting->clear();
    }

    // The slots are gone, so no pointer to them may remain. isSending is left alone, as a message
    // taken earlier may still be on its way.
    replaceable.clear();
    return all;
}

bool Transmitter::hasUnsentMessages()
{
    const std::lock_guard lock (queueLock);
    return isSending || ! queue.empty() || ! commands.empty();
}

Transmitter::ScopedHold::ScopedHold (Transmitter* transmitterOrNull)
    : transmitter (transmitterOrNull)
{
    if (transmitter != nullptr)
        transmitter->held = true;
}

Transmitter::ScopedHold::~ScopedHold()
{
    if (transmitter != nullptr)
        transmitter->held = false;
}

// The exchange ends the hold and tells in one step whether there was one, so the destructor
// restores only a hold that existed.
Transmitter::ScopedHoldRelease::ScopedHoldRelease (Transmitter* transmitterOrNull)
    : transmitter (transmitterOrNull != nullptr && transmitterOrNull->held.exchange (false) ? transmitterOrNull : nullptr)
{
}

Transmitter::ScopedHoldRelease::~ScopedHoldRelease()
{
    if (transmitter != nullptr)
        transmitter->held = true;
}

// The null message asks only whether nothing is muted yet. The mask is the bit's value:
// placeholderTrees = 2 gives 1 << 2 = 4.
Transmitter::ScopedMute::ScopedMute (Transmitter* transmitterOrNull, Bit bit)
    : transmitter (transmitterOrNull != nullptr && transmitterOrNull->shouldTransmit ({}) ? transmitterOrNull : nullptr),
      mask (static_cast<uint8_t> (1u << bit))
{
    if (transmitter != nullptr)
        transmitter->muteBits |= mask;
}

Transmitter::ScopedMute::~ScopedMute()
{
    if (transmitter != nullptr)
        transmitter->muteBits &= static_cast<uint8_t> (~mask);
}

}
