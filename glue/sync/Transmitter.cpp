#include "glue/sync/Transmitter.h"

#include <algorithm>
#include <utility>

namespace Vantor
{

using ValueTreeSyncProtocol::Descriptor;
using ValueTreeSyncProtocol::Message;
using ValueTreeSyncProtocol::MessageType;
using ValueTreeSyncProtocol::SendCondition;

namespace
{

bool nameTheSameProperty (const Descriptor& queued, const Descriptor& newer)
{
    return queued.name == newer.name && queued.tree == newer.tree;
}

/** A value set after one of these must not move in front of it: it would reach the old node. */
bool changesStructure (MessageType type)
{
    return type != MessageType::setProperty && type != MessageType::command && type != MessageType::getEntireTree;
}

}

void Transmitter::transmit (std::shared_ptr<Message> message)
{
    if (message == nullptr || ! shouldTransmit (message))
        return;

    const std::lock_guard lock (queueLock);

    if (message->getType() == MessageType::command)
    {
        queue.push_back (std::move (message));
        return;
    }

    const auto isCommand = [] (const auto& queued) { return queued->getType() == MessageType::command; };
    const auto firstCommand = std::find_if (queue.begin(), queue.end(), isCommand);

    if (message->getType() == MessageType::setProperty)
    {
        for (auto i = firstCommand; i != queue.begin();)
        {
            auto& queued = *--i;

            if (changesStructure (queued->getType()))
                break;

            if (queued->getType() == MessageType::setProperty
                && nameTheSameProperty (queued->getDescriptor(), message->getDescriptor()))
            {
                queued.swap (message); // the old one goes after the lock
                return;
            }
        }
    }

    queue.insert (firstCommand, std::move (message));
}

bool Transmitter::shouldTransmit (const std::shared_ptr<Message>& message) const
{
    return accepts (message == nullptr ? SendCondition::always : message->getSendCondition());
}

bool Transmitter::accepts (SendCondition condition) const
{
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

std::shared_ptr<Message> Transmitter::takeOldestMessage()
{
    const std::lock_guard lock (queueLock);
    isSending = ! queue.empty();

    if (queue.empty())
        return {};

    auto oldest = std::move (queue.front());
    queue.pop_front();
    return oldest;
}

std::deque<std::shared_ptr<Message>> Transmitter::takeAllMessages()
{
    const std::lock_guard lock (queueLock);
    return std::exchange (queue, {});
}

bool Transmitter::hasUnsentMessages()
{
    const std::lock_guard lock (queueLock);
    return isSending || ! queue.empty();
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

Transmitter::ScopedHoldRelease::ScopedHoldRelease (Transmitter* transmitterOrNull)
    : transmitter (transmitterOrNull != nullptr && transmitterOrNull->held.exchange (false) ? transmitterOrNull : nullptr)
{
}

Transmitter::ScopedHoldRelease::~ScopedHoldRelease()
{
    if (transmitter != nullptr)
        transmitter->held = true;
}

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
