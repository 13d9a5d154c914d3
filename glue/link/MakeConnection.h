#pragma once

#include "glue/link/GlueClientImpl.h"

#include <vector>

namespace Vantor
{

/** Tries the ports one after the other until the control application answers. It takes no lock of ours. */
class GlueClientImpl::MakeConnection final : private juce::Thread
{
public:
    MakeConnection (GlueClientImpl& client, std::vector<int> ports);
    ~MakeConnection() override;

    /** Begins with the first port. Does nothing while there is a connection. */
    void start();

    /** Counts the last connection as a failed attempt: goes on with the next port, after a pause. */
    void resume();

    void stop();

private:
    void search (bool afterFailure);
    void run() override;

    GlueClientImpl& client;
    const std::vector<int> ports;
    std::size_t portIndex = 0; // only the thread uses this and hasFailed while it runs
    bool hasFailed = false;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MakeConnection)
};

}
