#pragma once

#include "glue/sync/Message.h"

#include <memory>
#include <unordered_map>

/** Turns one change or request into one framed message. Nothing here keeps any state.

    What can't be encoded throws std::logic_error. Paths are path keys (see ValueTreeKeyMapper).
*/
namespace Vantor::ValueTreeSyncProtocol::Encoder
{

using MessagePointer = std::shared_ptr<Message>;

MessagePointer createMessage_getEntireTree();
MessagePointer createMessage_setTree (const juce::String& path, const juce::ValueTree&);

/** Reads the value from the property that the descriptor names. */
MessagePointer createMessage_setProperty (const juce::String& path, const Descriptor&);
MessagePointer createMessage_setProperty (uint32_t keyIndex, const Descriptor&);

MessagePointer createMessage_deleteItem (const juce::String& path, const Descriptor&);
MessagePointer createMessage_setEntireTree (const juce::ValueTree&);
MessagePointer createMessage_command (const juce::String& text);
MessagePointer createMessage_setKeys (const juce::String& basePath, const std::unordered_map<uint32_t, juce::String>& keys);
MessagePointer createMessage_moveChild (const juce::String& parentPath, int oldIndex, int newIndex, const Descriptor& parent);

/** Puts the frame around a payload. */
MessagePointer buildMessage (MessageType,
                             const void* payload,
                             size_t payloadSize,
                             const Descriptor&,
                             SendCondition,
                             bool hasPathKey);

/** Appends the compressed tree to the block. */
void compressTree (const juce::ValueTree&, juce::MemoryBlock& destination);

}
