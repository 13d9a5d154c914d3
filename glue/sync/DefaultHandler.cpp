/*
 * Carries out decoded messages on a device-state tree. Paths and key indices become descriptors
 * through the path mapper, and the handlers then change the trees without an undo manager. A text
 * command is split into tokens and run by the first registered command that matches its first
 * token; its result goes to the log. The lookups are virtual, so a subclass can redirect them and,
 * with applyProperty, the storing of received values.
 */
#include "glue/sync/DefaultHandler.h"

#include "glue/sync/Encoder.h"
#include "glue/sync/Transmitter.h"
#include "glue/sync/ValueFromText.h"
#include "glue/tree/Log.h"
#include "glue/tree/TreeText.h"
#include "glue/tree/TypePaths.h"
#include "glue/tree/ValueTreePathMapperWithIndex.h"

#include <algorithm>
#include <iostream>
#include <stdexcept>

namespace Vantor::ValueTreeSyncProtocol
{

Decoder::DefaultHandler::DefaultHandler (const juce::ValueTree& tree,
                                         ValueTreePathMapperWithIndex& mapper,
                                         Transmitter* replies)
    : root (tree),
      pathMapper (mapper),
      transmitter (replies)
{
    addCommand ([] (const auto& token) { return token == "p3"; },
                [this] (auto&) { return root.isValid() ? toDebugString (root) : juce::String(); },
                0);

    // A first token that resolves to a descriptor works as a command: "a/b 5" sets the property at
    // a/b. It is registered after "p3", which therefore wins. The lookup runs when a command
    // arrives, so an override of descriptorForKey is used.
    addCommand ([this] (const auto& token) { return descriptorForKey (token).has_value(); },
                [this] (auto& tokens) { return setPropertyFromText (tokens); },
                1);
}

void Decoder::DefaultHandler::addCommand (Matches matches, Execute execute, int arity)
{
    commands.push_back ({ arity, std::move (matches), std::move (execute) });
}

void Decoder::DefaultHandler::handleMessage_getEntireTree()
{
    if (transmitter == nullptr)
        return;

    Log::writeReceived ("rx getEntireTree\n");

    if (! root.isValid())
        return;

    try
    {
        transmitter->transmit (Encoder::createMessage_setEntireTree (root));
        transmitter->transmit (Encoder::createMessage_setKeys (pathMapper.keyForTree (root), pathMapper.buildKeyTable()));
    }
    catch (const std::logic_error&)
    {
        // The peer gets no answer, or the tree without keys, which it does not need.
    }
}

void Decoder::DefaultHandler::handleMessage_deleteItem (const juce::String& path)
{
    Log::writeReceived ("rx deleteItem: \"" + path + "\"\n");

    auto item = descriptorForKey (path);

    if (! item.has_value())
        return;

    // For a property, tree is its owner; otherwise tree is the parent from which childTree is
    // removed.
    if (item->isProperty())
        item->tree.removeProperty (item->name, nullptr);
    else
        item->tree.removeChild (item->childTree, nullptr);
}

void Decoder::DefaultHandler::handleMessage_setPropertyByPath (const juce::String& path, const juce::var& value)
{
    Log::write (
        Log::messageRX, [&] { return "rx property: \"" + path + "\" val: " + value.toString() + "\n"; }, LogLevel::info);

    if (const auto target = descriptorForKey (path))
        applyProperty (*target, value);
}

void Decoder::DefaultHandler::handleMessage_setPropertyByIndex (uint32_t keyIndex, const juce::var& value)
{
    // Looked up before logging, since the message carries just a number and the names come from
    // the descriptor; an unknown index is logged with an empty one.
    const auto target = descriptorForIndex (keyIndex);

    const auto describe = [&] {
        const auto named = target.value_or (Descriptor());
        const auto name = named.tree.getType().toString() + "::" + named.name.toString();
        return "rx property: \"" + name + "\" val: " + value.toString() + "\n";
    };

    Log::write (Log::messageRX, describe, LogLevel::info);

    if (target.has_value())
        applyProperty (*target, value);
}

void Decoder::DefaultHandler::handleMessage_setKeys (const juce::String& basePath, KeyTable keys)
{
    pathMapper.applyKeyTable (basePath, keys);
}

void Decoder::DefaultHandler::handleMessage_setTree (const juce::String& path, juce::ValueTree tree)
{
    Log::writeReceived ("rx setTree: " + path + "\r\n");

    if (! tree.isValid())
        return; // the received tree was damaged, so the current one stays

    if (auto existing = descriptorForKey (path))
    {
        if (existing->tree.isValid())
        {
            // The new tree is appended, not put at the old index: replacing the first of three
            // children makes it the last.
            existing->tree.removeChild (existing->childTree, nullptr);
            existing->tree.appendChild (tree, nullptr);
        }

        return;
    }

    // "a/b/c" gives "a/b", and "/c" gives an empty parent path, which stands for the base tree.
    const auto parentPath = path.containsChar ('/') ? path.upToLastOccurrenceOf ("/", false, false) : path;
    auto parent = findOrCreateParent (parentPath, path);

    if (parent.isValid())
        parent.appendChild (tree, nullptr);
}

juce::ValueTree Decoder::DefaultHandler::findOrCreateParent (const juce::String& parentPath, const juce::String& path)
{
    if (const auto known = parentPath.isEmpty() ? descriptorForBase() : descriptorForKey (parentPath))
        return known->childTree;

    std::cout << "Parent path: " << parentPath << " for new child tree at: " << path
              << " does not exist. creating placeholder tree(s)";

    // Covers just the creation of the placeholders; the caller appends the received tree after the
    // mute has ended.
    const Transmitter::ScopedMute mute (transmitter, Transmitter::ScopedMute::placeholderTrees);
    return getOrCreateTreeByTypePath (parentPath, pathMapper.getRoot());
}

void Decoder::DefaultHandler::handleMessage_setEntireTree (juce::ValueTree tree)
{
    Log::write (
        Log::messageRX, [&] { return "rx setEntireTree" + toDebugString (tree) + "\r\n"; }, LogLevel::info);

    if (! tree.isValid())
        return;

    // Fetched before root is reassigned, or the place of the old tree would be lost. Assigning
    // root points this handle at the new tree; other handles to the old tree still refer to the
    // old one.
    auto parent = root.getParent();
    parent.removeChild (root, nullptr);
    root = tree;

    if (parent.isValid())
        parent.appendChild (root, nullptr);
}

void Decoder::DefaultHandler::handleMessage_moveChild (const juce::String& parentPath, uint32_t oldIndex, uint32_t newIndex)
{
    auto parent = descriptorForKey (parentPath).value_or (Descriptor()).namedChild;

    // Compared as unsigned, so an index above the int range is rejected rather than turning
    // negative. An unknown path gives an empty descriptor, whose child count of 0 rejects every
    // index. The new index needs no check, as JUCE moves the child to the end if it is out of
    // range.
    if (oldIndex < static_cast<uint32_t> (parent.getNumChildren()))
        parent.moveChild (static_cast<int> (oldIndex), static_cast<int> (newIndex), nullptr);
}

void Decoder::DefaultHandler::handleMessage_command (const juce::String& text)
{
    juce::StringArray tokens;
    tokens.addTokens (text, " ", "\"");

    // The command runs while the log text is built, so its effects don't depend on the log level.
    Log::write (Log::command, evaluateCommand (tokens).joinIntoString (" "), LogLevel::info);
}

juce::StringArray Decoder::DefaultHandler::evaluateCommand (const juce::StringArray& tokens)
{
    const auto isNamed = [&] (const auto& command) { return command.matches (tokens[0]); };
    const auto command = std::find_if (commands.begin(), commands.end(), isNamed);

    if (tokens.isEmpty() || command == commands.end())
        return tokens;

    // Tokens that the command doesn't take are appended to its result.
    const auto numTaken = command->arity < 0 ? tokens.size() : std::min (tokens.size(), command->arity + 1);
    // With arity 1, "a/b 5 x" has numTaken 2: the command gets "a/b" and "5", and "x" follows its
    // result. With too few tokens it gets what there is, so it must check the count itself.
    juce::StringArray taken (tokens);
    taken.removeRange (numTaken, tokens.size() - numTaken);

    juce::StringArray result (tokens);
    result.removeRange (0, numTaken);
    result.insert (0, command->execute (taken));
    return result;
}

juce::String Decoder::DefaultHandler::setPropertyFromText (const juce::StringArray& tokens)
{
    if (tokens.size() < 2)
        return {};

    const auto& path = tokens[0];
    auto target = descriptorForKey (path);

    if (! target.has_value())
        return "path not found for: " + path + "\r\n";

    if (! target->isProperty())
        return "path is not a property: " + path + "\r\n";

    juce::var value;
    auto error = valueFromText (tokens[1], target->tree[target->name], value);

    // An error or a void value leaves the tree unchanged. The write doesn't go through
    // applyProperty, so an override of that doesn't see it.
    if (error.isEmpty() && ! value.isVoid())
        target->tree.setProperty (target->name, value, nullptr);

    return error;
}

void Decoder::DefaultHandler::applyProperty (const Descriptor& target, const juce::var& value)
{
    // A copied ValueTree refers to the same data, so writing through it changes the target's tree.
    auto tree = target.tree;

    if (tree.isValid())
        tree.setProperty (target.name, value, nullptr);
}

std::optional<Descriptor> Decoder::DefaultHandler::descriptorForIndex (uint32_t keyIndex)
{
    try
    {
        return pathMapper.descriptorForIndex (keyIndex);
    }
    catch (const std::logic_error&)
    {
        std::cout << "key not found for index: " << keyIndex << std::endl;
        return {};
    }
}

// A failed lookup is an ordinary result here and isn't printed: handleMessage_setTree uses it to
// recognise a new path, and the command search to reject a token.
std::optional<Descriptor> Decoder::DefaultHandler::descriptorForKey (const juce::String& path)
{
    try
    {
        return pathMapper.descriptorForKey (path);
    }
    catch (const std::logic_error&)
    {
        return {};
    }
}

std::optional<Descriptor> Decoder::DefaultHandler::descriptorForBase()
{
    return descriptorForKey (pathMapper.rootKeyText());
}

}
