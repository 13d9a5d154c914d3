/*
 * Searches for the control application on a thread of its own, one port per pass, until a
 * connection stands or the thread is told to stop. start() and resume() first end the previous
 * search, so the index and the failure flag are never written while the thread runs.
 */
#include "glue/link/MakeConnection.h"

#include "platform/BrokenPipes.h"

#include <utility>

namespace Vantor
{

namespace
{

constexpr int connectTimeoutMs = 250;
constexpr int pauseMs = 200;

}

GlueClientImpl::MakeConnection::MakeConnection (GlueClientImpl& clientToConnect, std::vector<int> portsToTry)
    : juce::Thread ("GlueClient::MakeConnection"), client (clientToConnect), ports (std::move (portsToTry))
{
}

GlueClientImpl::MakeConnection::~MakeConnection()
{
    stop();
}

void GlueClientImpl::MakeConnection::start() { search (false); }
void GlueClientImpl::MakeConnection::resume() { search (true); }

void GlueClientImpl::MakeConnection::search (bool afterFailure)
{
    stop(); // the last search has found its connection and is about to end
    wait (0); // stopping has left a signal that would cut the first pause short

    hasFailed = afterFailure;
    portIndex = afterFailure ? portIndex : 0;

    if (! ports.empty())
        startThread();
}

void GlueClientImpl::MakeConnection::stop()
{
    // Waits without a limit, so the thread is not killed during an attempt.
    stopThread (-1);
}

void GlueClientImpl::MakeConnection::run()
{
    Platform::ignoreBrokenPipes();

    do
    {
        // Only the first pass after start() skips this. After resume() with index 7 of 8 ports,
        // the next is (7 + 1) % 8 = 0.
        if (std::exchange (hasFailed, true))
        {
            wait (pauseMs);
            portIndex = (portIndex + 1) % ports.size();
        }
    } while (! threadShouldExit() && ! client.connected && ! client.connectTo (ports[portIndex], connectTimeoutMs));
}

}
