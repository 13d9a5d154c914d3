#include "tests/glue/link/LinkFixture.h"

#include <atomic>
#include <dlfcn.h>
#include <netinet/in.h>
#include <sys/socket.h>

namespace
{

std::atomic<int> portThatMeetsItself { -1 };

}

/** Stands in front of the system's function. The system picks the port from which a connection goes out, and at times that
    is the very port it goes to; here this happens whenever the test wants it.
*/
extern "C" int connect (int handle, const sockaddr* address, socklen_t size)
{
    // The port lies at the same place for both kinds of internet address.
    if (ntohs (reinterpret_cast<const sockaddr_in*> (address)->sin_port) == portThatMeetsItself)
        bind (handle, address, size);

    static const auto systemConnect = reinterpret_cast<int (*) (int, const sockaddr*, socklen_t)> (dlsym (RTLD_NEXT, "connect"));
    return systemConnect (handle, address, size);
}

namespace Vantor::Test
{

TEST_F (LinkTest, doesNotTakeItselfForTheControlApplication)
{
    juce::StreamingSocket unused;
    ASSERT_TRUE (unused.createListener (0, "127.0.0.1"));
    const auto port = unused.getBoundPort();
    unused.close();

    portThatMeetsItself = port;
    GlueClientImpl::setPorts ({ port, peer.getPort() });
    const TestApp app;
    EXPECT_TRUE (waitUntil ([&] { return app.isAttached(); }));
    portThatMeetsItself = -1;
}

}
