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

void GlueClientImpl::MakeConnection::start()
{
    stop(); // the last search has found its connection and is about to end

    if (! ports.empty())
        startThread();
}

void GlueClientImpl::MakeConnection::stop()
{
    stopThread (-1);
}

void GlueClientImpl::MakeConnection::run()
{
    Platform::ignoreBrokenPipes();

    while (! threadShouldExit())
    {
        for (const auto port : ports)
        {
            if (threadShouldExit() || client.connected || client.connectTo (port, connectTimeoutMs))
                return;

            wait (pauseMs);
        }
    }
}

}
