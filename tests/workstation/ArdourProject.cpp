/*
 * Reads and replaces the plug-in states inside an Ardour project's XML. A track's name leads to
 * its plug-in element and on to the Base64 text of its chunk. An LXVST chunk is the state itself,
 * while a VST3 chunk is a preset file from which the state is unpacked, or around which a new one
 * is built. Changes stay in memory until save().
 */
#include "tests/workstation/ArdourProject.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

// The chunk of a VST3 is a preset file: a head, the offset of the list, the data, and the list of what they hold.
constexpr int presetHeadSize = 40, presetDataOffset = presetHeadSize + 8;

/** The framework's VST3 wrapper ends each state with its own data, their size and this text. */
const juce::String wrapperMark ("JUCEPrivateData");

bool isVst3 (const juce::XmlElement& plugin)
{
    return plugin.getStringAttribute ("type") == "vst3";
}

// The chunk lies in a child element named after the plug-in's type. Accepts null, so that callers
// can pass on the result of findPlugin() directly.
juce::XmlElement* findChunk (const juce::XmlElement* plugin)
{
    const auto* holder = plugin != nullptr ? plugin->getChildByName (plugin->getStringAttribute ("type")) : nullptr;
    return holder != nullptr ? holder->getChildByName ("chunk") : nullptr;
}

juce::MemoryBlock readChunk (const juce::XmlElement& chunk)
{
    juce::MemoryOutputStream bytes;
    EXPECT_TRUE (juce::Base64::convertFromBase64 (bytes, chunk.getAllSubText().trim()));
    return bytes.getMemoryBlock();
}

// From the end, the layout is the mark, 8 bytes of size, the wrapper's data and 8 more bytes. With
// the mark's 15 bytes and a wrapper size of 50, a block of 200 bytes is cut to 200 - 15 - 8 - 50 -
// 8 = 119. A state without the mark comes back unchanged.
juce::MemoryBlock withoutWrapperData (juce::MemoryBlock state)
{
    const auto markSize = static_cast<juce::int64> (wrapperMark.length());
    // Reads from a copy of its own, since the state is resized below.
    juce::MemoryInputStream stream (state, true);
    stream.setPosition (stream.getTotalLength() - markSize - 8);
    const auto wrapperSize = stream.readInt64();

    if (stream.readEntireStreamAsString() == wrapperMark)
        state.setSize (static_cast<size_t> (stream.getTotalLength() - markSize - 8 - wrapperSize - 8));

    return state;
}

juce::MemoryBlock readPreset (const juce::MemoryBlock& preset)
{
    juce::MemoryInputStream stream (preset, false);
    stream.setPosition (presetHeadSize);
    stream.setPosition (stream.readInt64() + 4); // behind "List"

    for (auto numEntries = stream.readInt(); numEntries > 0; --numEntries)
    {
        // Each entry takes 20 bytes: an identifier of 4, then offset and size of 8 each. All three
        // must be read even for other entries, to reach the next one.
        const auto isComponent = stream.readInt() == static_cast<int> (juce::ByteOrder::littleEndianInt ("Comp"));
        const auto offset = stream.readInt64(), size = stream.readInt64();

        if (juce::MemoryBlock state; isComponent && stream.setPosition (offset))
        {
            stream.readIntoMemoryBlock (state, size);
            return withoutWrapperData (state);
        }
    }

    return {};
}

// Keeps the old head but lists only the component's state, so other entries are dropped. A state
// of 100 bytes lies at 48 and its list at 148. The wrapper's data is not added again.
juce::MemoryBlock writePreset (const juce::MemoryBlock& oldPreset, const juce::MemoryBlock& state)
{
    const auto size = static_cast<juce::int64> (state.getSize());

    juce::MemoryOutputStream stream;
    stream.write (oldPreset.getData(), presetHeadSize);
    stream.writeInt64 (presetDataOffset + size);
    stream << state << "List";
    stream.writeInt (1);
    stream << "Comp";
    stream.writeInt64 (presetDataOffset);
    stream.writeInt64 (size);
    return stream.getMemoryBlock();
}

}

// The XML is parsed from the member, which is declared and therefore initialised first. It is null
// if parsing fails.
ArdourProject::ArdourProject (const juce::File& projectFile) : file (projectFile), xml (juce::parseXML (file)) {}

juce::XmlElement* ArdourProject::findPlugin (const juce::String& track) const
{
    const auto* routes = xml != nullptr ? xml->getChildByName ("Routes") : nullptr;
    const auto* route = routes != nullptr ? routes->getChildByAttribute ("name", track) : nullptr;

    if (route == nullptr)
        return nullptr;

    auto* vst3 = route->getChildByAttribute ("type", "vst3");
    return vst3 != nullptr ? vst3 : route->getChildByAttribute ("type", "lxvst");
}

juce::MemoryBlock ArdourProject::getState (const juce::String& track) const
{
    const auto* plugin = findPlugin (track);
    const auto* chunk = findChunk (plugin);

    if (chunk == nullptr)
        return {};

    // A chunk is only found in a plug-in that exists, so the pointer is valid here.
    return isVst3 (*plugin) ? readPreset (readChunk (*chunk)) : readChunk (*chunk);
}

void ArdourProject::setState (const juce::String& track, const juce::MemoryBlock& state)
{
    auto* plugin = findPlugin (track);
    auto* chunk = findChunk (plugin);
    // Ends only this function; the caller has to check for failures itself.
    ASSERT_NE (chunk, nullptr) << track;

    const auto bytes = isVst3 (*plugin) ? writePreset (readChunk (*chunk), state) : state;
    // New text would otherwise be added behind the old, and readChunk() would read both as one.
    chunk->deleteAllTextElements();
    chunk->addTextElement (juce::Base64::toBase64 (bytes.getData(), bytes.getSize()));

    plugin->deleteAllChildElementsWithTagName ("Controllable");
    // These lie beside the chunk, not directly in the plug-in's element.
    plugin->findParentElementOf (chunk)->deleteAllChildElementsWithTagName ("Port");
}

}
