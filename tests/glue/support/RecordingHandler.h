/*
 * Turns the calls of a decoder into lines of text, so that a test can compare a whole sequence
 * with one string. The callbacks append to a shared list in the order in which they come, and
 * takeLines joins and empties it. The list has no lock, so calls and takeLines belong on one
 * thread.
 */
#pragma once

#include "glue/sync/DecoderHandler.h"

namespace Vantor::Test
{

/** Writes down each call as a line of text. */
class RecordingHandler : public ValueTreeSyncProtocol::Decoder::Handler
{
public:
    bool wantsMeterData() override { return true; }

    void meterDataReceived (const juce::Identifier& meter, const void* records, size_t numBytes) override
    {
        /* A group size of 0 leaves out the spaces between bytes, so the digits are one word: 12
           bytes make 24 characters. The meter tests count records by this. */
        lines.add ("meterData " + meter.toString() + " " + juce::String::toHexString (records, static_cast<int> (numBytes), 0));
    }

    void handleMessage_getEntireTree() override { lines.add ("getEntireTree"); }
    void handleMessage_deleteItem (const juce::String& path) override { lines.add ("deleteItem " + path); }

    void handleMessage_setPropertyByPath (const juce::String& path, const juce::var& value) override
    {
        lines.add ("setProperty " + path + " " + describe (value));
    }

    void handleMessage_setPropertyByIndex (uint32_t keyIndex, const juce::var& value) override
    {
        lines.add ("setProperty " + juce::String (keyIndex) + " " + describe (value));
    }

    void handleMessage_setKeys (const juce::String& basePath, KeyTable keys) override
    {
        juce::StringArray entries;

        for (const auto& [index, path] : keys)
            entries.add (" " + juce::String (index) + "=" + path);

        /* Makes the line independent of the order in which the table is walked. The order is that
           of text, so 10 comes before 2. */
        entries.sort (false);
        lines.add ("setKeys " + basePath + entries.joinIntoString ({}));
    }

    void handleMessage_setTree (const juce::String& path, juce::ValueTree tree) override
    {
        lines.add ("setTree " + path + " " + describe (tree));
    }

    void handleMessage_setEntireTree (juce::ValueTree tree) override { lines.add ("setEntireTree " + describe (tree)); }
    void handleMessage_command (const juce::String& text) override { lines.add ("command " + text); }

    void handleMessage_moveChild (const juce::String& parentPath, uint32_t from, uint32_t to) override
    {
        lines.add ("moveChild " + parentPath + " " + juce::String (from) + " " + juce::String (to));
    }

    /** What was written down, one call a line; the next call of this begins anew. */
    juce::String takeLines()
    {
        const auto text = lines.joinIntoString ("\n");
        lines.clear();
        return text;
    }

private:
    static juce::String describe (const juce::ValueTree& tree)
    {
        /* Keeps a tree on one line, so that a call stays a line. */
        return tree.isValid() ? tree.toXmlString (juce::XmlElement::TextFormat().singleLine().withoutHeader()) : "invalid";
    }

    static juce::String describe (const juce::var& value)
    {
        /* Needed because toString alone can't tell an int 1 from a bool true: both give 1. A value
           of no listed kind, such as a void one, also falls through to binary, but without hex
           digits. */
        const auto* const kind = value.isInt() ? "int" : value.isInt64() ? "int64"
                                                     : value.isBool()    ? "bool"
                                                     : value.isDouble()  ? "double"
                                                     : value.isString()  ? "string"
                                                                         : "binary";

        if (const auto* block = value.getBinaryData())
            return juce::String (kind) + " " + juce::String::toHexString (block->getData(), static_cast<int> (block->getSize()));

        return juce::String (kind) + " " + value.toString();
    }

    juce::StringArray lines;
};

}
