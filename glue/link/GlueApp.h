#pragma once

#include "glue/link/GlueAppBase.h"

#include <functional>

namespace Vantor
{

class GlueClient;

/** An application that takes part in the link to the control application for its lifetime.

    The most derived destructor must call leaveLink before its members are destroyed; no hook is called after that. Any
    last writes to the shared tree must come before that call.
*/
class GlueApp : public GlueAppBase
{
public:
    GlueApp (juce::ValueTree applicationTree, juce::String attachmentPath);
    ~GlueApp() override;

    void leaveLink();

    void sendCommand (const juce::String& command) override;
    void setCommandCallback (std::function<void (juce::String)> callback) override;

private:
    GlueClient* glueClient = nullptr; // null once the application has left

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (GlueApp)
};

}
