#pragma once

#include <juce_core/juce_core.h>

#include <functional>

namespace Vantor
{

class GlueApp;

/** What an application needs from the link to the control application. */
class GlueClient
{
public:
    virtual ~GlueClient() = default;

    virtual void sendCommand (const juce::String& text) = 0;

    /** The owner gets the received commands that begin with "gl", until another one asks for them or it leaves. */
    virtual void setCommandCallback (GlueApp& owner, std::function<void (juce::String)> callback) = 0;
};

}
