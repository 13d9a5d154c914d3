/*
 * Wraps an encoded frame and reads its type once, from the low bits of the first byte.
 */
#include "glue/sync/Message.h"

#include <stdexcept>
#include <string>

namespace Vantor::ValueTreeSyncProtocol
{

namespace
{

MessageType checkedType (const juce::MemoryBlock* block)
{
    if (block == nullptr)
        throw std::logic_error ("Message() nullptr == encodedMessageMemoryBlock");

    // An empty payload still needs type byte, size byte and two checksums.
    if (block->getSize() < smallestFrame)
        throw std::logic_error ("Message() encodedMessageMemoryBlock illegal size");

    const auto number = static_cast<uint8_t> ((*block)[0] & typeBits);

    if (! isMessageType (number))
        throw std::logic_error ("Message() illegal message type: " + std::to_string (number));

    return static_cast<MessageType> (number);
}

}

// The block is checked through the member, because the parameter has been moved from. This needs
// type to be declared after encodedMessageMemoryBlock.
Message::Message (std::unique_ptr<juce::MemoryBlock> encodedMessage, const Descriptor& about, SendCondition condition)
    : sendCondition (condition),
      descriptor (about),
      encodedMessageMemoryBlock (std::move (encodedMessage)),
      type (checkedType (encodedMessageMemoryBlock.get()))
{
}

}
