#pragma once

#include "glue/link/GlueClientImpl.h"
#include "glue/sync/VantorValueTreeSynchronizer.h"

namespace Vantor
{

/** Applies what the control application sends: most of it to the shared tree, the rest through the client. */
class GlueClientImpl::GlueClientVTSynchronizer final : public VantorValueTreeSynchronizer
{
public:
    explicit GlueClientVTSynchronizer (GlueClientImpl& client);

    bool wantsMeterData() override;
    void meterDataReceived (const juce::Identifier& meter, const void* records, size_t numBytes) override;
    void handleMessage_deleteItem (const juce::String& path) override;
    void handleMessage_setTree (const juce::String& path, juce::ValueTree) override;
    void handleMessage_setEntireTree (juce::ValueTree) override;
    void handleMessage_command (const juce::String& text) override;

private:
    GlueClientImpl& client;
};

}
