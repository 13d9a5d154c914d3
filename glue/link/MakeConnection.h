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
    void stop();

private:
    void run() override;

    GlueClientImpl& client;
    const std::vector<int> ports;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (MakeConnection)
};

}
