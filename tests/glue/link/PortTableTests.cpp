#include "tests/glue/link/LinkFixture.h"

namespace Vantor::Test
{

// A program of its own, which runs alone: these ports belong to the whole machine.
TEST (PortTable, leadsToTheControlApplication)
{
    Peer peer { makeDeviceState ({ InterfaceModel::corvaneDesktop }), 24110 };

    if (peer.getPort() != 24110)
        GTEST_SKIP() << "something else uses the port";

    const auto& ports = GlueClientImpl::controlApplicationPorts;
    GlueClientImpl::setPorts ({ ports.begin(), ports.end() });
    const auto start = juce::Time::getMillisecondCounter();
    const TestApp app;
    ASSERT_TRUE (waitUntil ([&] { return app.isAttached(); }));

    if (peer.getNumConnections() == 0)
        GTEST_SKIP() << "another control application runs here";

    // Three ports refuse before, each followed by a pause of 200 ms.
    EXPECT_GE (juce::Time::getMillisecondCounter() - start, 600u);
}

}
