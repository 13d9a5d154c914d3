#pragma once

#include "glue/sync/DecoderHandler.h"
#include "glue/tree/Descriptor.h"

#include <functional>
#include <list>
#include <optional>

namespace Vantor
{

class ValueTreePathMapperWithIndex;

}

namespace Vantor::ValueTreeSyncProtocol
{

/** Applies the peer's messages to a device-state tree. Message thread.

    A message whose path is not in the tree is logged and ignored. This class doesn't prevent echoes: the decoder holds
    the transmitter while it calls the handler.
*/
class Decoder::DefaultHandler : public Decoder::Handler
{
public:
    /** The mapper must live as long as the handler, and so must the transmitter, which may be null. */
    DefaultHandler (const juce::ValueTree& root, ValueTreePathMapperWithIndex&, Transmitter*);

    using Matches = std::function<bool (const juce::String& token)>;
    using Execute = std::function<juce::String (juce::StringArray& tokens)>;

    /** Adds a text command, which is recognised by its first token and returns its result as text. The arity is the
        number of further tokens that it takes; a negative one means all.
    */
    void addCommand (Matches, Execute, int arity);

    void handleMessage_getEntireTree() override;
    void handleMessage_deleteItem (const juce::String& path) override;
    void handleMessage_setPropertyByPath (const juce::String& path, const juce::var&) override;
    void handleMessage_setPropertyByIndex (uint32_t keyIndex, const juce::var&) override;
    void handleMessage_setKeys (const juce::String& basePath, KeyTable) override;
    void handleMessage_setTree (const juce::String& path, juce::ValueTree) override;
    void handleMessage_setEntireTree (juce::ValueTree) override;
    void handleMessage_command (const juce::String& text) override;
    void handleMessage_moveChild (const juce::String& parentPath, uint32_t oldIndex, uint32_t newIndex) override;

protected:
    /** Stores a received value. */
    virtual void applyProperty (const Descriptor& target, const juce::var& value);

    virtual std::optional<Descriptor> descriptorForIndex (uint32_t keyIndex);
    virtual std::optional<Descriptor> descriptorForKey (const juce::String& path);

    /** The tree to which paths are relative. */
    virtual std::optional<Descriptor> descriptorForBase();

private:
    struct Command
    {
        int arity;
        Matches matches;
        Execute execute;
    };

    juce::ValueTree findOrCreateParent (const juce::String& parentPath, const juce::String& path);
    juce::StringArray evaluateCommand (const juce::StringArray& tokens);
    juce::String setPropertyFromText (const juce::StringArray& tokens);

    juce::ValueTree root;
    ValueTreePathMapperWithIndex& pathMapper;
    Transmitter* const transmitter;
    std::list<Command> commands;
};

}
