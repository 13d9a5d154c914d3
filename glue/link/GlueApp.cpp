/*
 * Ties an application's lifetime to the link that the process shares: the constructor registers
 * it, and leaveLink takes it out again, after which commands are dropped.
 */
#include "glue/link/GlueApp.h"

#include "glue/link/GlueClientImpl.h"

#include <utility>

namespace Vantor
{

GlueApp::GlueApp (juce::ValueTree applicationTree, juce::String path)
    : GlueAppBase (std::move (applicationTree), std::move (path))
{
    auto& link = GlueClientImpl::registerApp (*this);
    setTransmitter (link);
    glueClient = &link;
}

GlueApp::~GlueApp()
{
    leaveLink();
}

void GlueApp::leaveLink()
{
    // The destructor calls this again, so a second call must do nothing.
    if (std::exchange (glueClient, nullptr) == nullptr)
        return;

    // Hooks stop first, since unregisterApp detaches the application's tree.
    stopFollowing();
    GlueClientImpl::unregisterApp (*this);
}

void GlueApp::sendCommand (const juce::String& command)
{
    if (glueClient != nullptr)
        glueClient->sendCommand (command);
}

void GlueApp::setCommandCallback (std::function<void (juce::String)> callback)
{
    if (glueClient != nullptr)
        glueClient->setCommandCallback (*this, std::move (callback));
}

}
