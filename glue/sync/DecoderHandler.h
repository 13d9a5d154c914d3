#pragma once

#include "glue/sync/Decoder.h"
#include "platform/LivenessToken.h"

#include <juce_data_structures/juce_data_structures.h>

#include <unordered_map>

namespace Vantor::ValueTreeSyncProtocol
{

/** Receives the peer's decoded messages. All calls but `wantsMeterData` come on the message thread. */
class Decoder::Handler
{
public:
    using KeyTable = std::unordered_map<uint32_t, juce::String>;

    Handler() = default;
    virtual ~Handler() = default;

    Handler (const Handler&) = delete;
    Handler& operator= (const Handler&) = delete;

    /** Receive thread. */
    virtual bool wantsMeterData() { return false; }

    /** Records of `meterRecordSize` bytes, always the same number for a meter. */
    virtual void meterDataReceived (const juce::Identifier& /*meter*/, const void* /*records*/, size_t /*numBytes*/) {}

    virtual void handleMessage_getEntireTree() {}
    virtual void handleMessage_deleteItem (const juce::String& /*path*/) {}
    virtual void handleMessage_setPropertyByPath (const juce::String& /*path*/, const juce::var&) {}
    virtual void handleMessage_setPropertyByIndex (uint32_t /*keyIndex*/, const juce::var&) {}
    virtual void handleMessage_setKeys (const juce::String& /*basePath*/, KeyTable) {}

    /** A tree that could not be read is invalid. */
    virtual void handleMessage_setTree (const juce::String& /*path*/, juce::ValueTree) {}
    virtual void handleMessage_setEntireTree (juce::ValueTree) {}

    virtual void handleMessage_command (const juce::String& /*text*/) {}
    virtual void handleMessage_moveChild (const juce::String& /*parentPath*/, uint32_t /*from*/, uint32_t /*to*/) {}

private:
    friend class Decoder;
    const Platform::LivenessToken liveness {};
};

}
