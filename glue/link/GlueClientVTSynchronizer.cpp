/*
 * Passes what the control application sends to the shared tree, the registered applications or the
 * client. Where a message deletes or replaces a node, the application trees below it are detached
 * first, because they belong to this process and would otherwise go with the old node. Meter
 * records reach the applications directly, without touching the tree.
 */
#include "glue/link/GlueClientVTSynchronizer.h"

#include "glue/link/GlueApp.h"
#include "glue/link/MeterReading.h"
#include "glue/tree/Log.h"

namespace Vantor
{

GlueClientImpl::GlueClientVTSynchronizer::GlueClientVTSynchronizer (GlueClientImpl& owner)
    : VantorValueTreeSynchronizer ({}, &owner), client (owner)
{
}

bool GlueClientImpl::GlueClientVTSynchronizer::wantsMeterData()
{
    // Receive thread: applications may be under construction just now.
    return GlueAppBase::anyoneWantsMeterData();
}

void GlueClientImpl::GlueClientVTSynchronizer::meterDataReceived (const juce::Identifier& meter, const void* records, size_t numBytes)
{
    // An incomplete record at the end is dropped: 30 bytes give 30 / 12 = 2 readings.
    forEachApp ([&] (GlueApp& app) {
        app.meterDataReceived (meter, static_cast<const MeterReading*> (records), numBytes / sizeof (MeterReading));
    });
}

void GlueClientImpl::GlueClientVTSynchronizer::handleMessage_deleteItem (const juce::String& path)
{
    forEachAppBelow (path, [] (GlueApp& app) { detach (app); });
    VantorValueTreeSynchronizer::handleMessage_deleteItem (path);
}

void GlueClientImpl::GlueClientVTSynchronizer::handleMessage_setTree (const juce::String& path, juce::ValueTree tree)
{
    // When several processes create the same parent node at once, the last one replaces it with everything below it.
    forEachAppBelow (path, [] (GlueApp& app) { detach (app); });
    // The new node must be in place before the applications are attached again, since they go
    // below it.
    VantorValueTreeSynchronizer::handleMessage_setTree (path, tree);
    forEachAppBelow (path, [this] (GlueApp& app) { client.attachApp (app); });
}

void GlueClientImpl::GlueClientVTSynchronizer::handleMessage_setEntireTree (juce::ValueTree tree)
{
    Log::writeReceived ("GlueClientVTSynchronizer::handleMessage_setEntireTree\r\n");

    if (tree.isValid())
        client.resetSharedTree (tree);
    else
        Log::write (Log::messageTX, "GlueClientVTSynchronizer::handleMessage_setEntireTree invalid tree\r\n", LogLevel::warning);
}

void GlueClientImpl::GlueClientVTSynchronizer::handleMessage_command (const juce::String& text)
{
    // Quoted text stays one token and keeps its quotes: gl set "a b" reaches the callback as set
    // "a b".
    auto tokens = juce::StringArray::fromTokens (text, " ", "\"");

    if (tokens[0] == "gl")
    {
        tokens.remove (0);

        // If the callback does not take the command, the base class gets the whole text, with "gl"
        // still in front.
        if (client.callCommandCallback (tokens.joinIntoString (" ")))
            return;
    }

    VantorValueTreeSynchronizer::handleMessage_command (text);
}

}
