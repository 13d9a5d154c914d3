#pragma once

#include "glue/sync/Format.h"
#include "glue/tree/Descriptor.h"

#include <memory>

namespace Vantor::ValueTreeSyncProtocol
{

/** When a transmitter lets a message pass. It is held while it applies what the peer has sent. */
enum class SendCondition : uint32_t
{
    unlessHeld = 0,
    always = 1,
    onlyWhileHeld = 2
};

/** One encoded frame and the descriptor of its target. It is immutable, and shared by encoder, send queue and sender.

    It may hold the last reference to nodes of the device state, so release it on the message thread.
*/
class Message
{
public:
    /** Throws std::logic_error for a block that can't be a frame. Size field and checksums are not looked at. */
    Message (std::unique_ptr<juce::MemoryBlock> encodedMessage, const Descriptor&, SendCondition);

    MessageType getType() const noexcept { return type; }
    SendCondition getSendCondition() const noexcept { return sendCondition; }
    const Descriptor& getDescriptor() const noexcept { return descriptor; }
    const juce::MemoryBlock& getEncodedMessage() const noexcept { return *encodedMessageMemoryBlock; }

private:
    const SendCondition sendCondition;
    const Descriptor descriptor;
    const std::unique_ptr<const juce::MemoryBlock> encodedMessageMemoryBlock;
    const MessageType type;
};

}
