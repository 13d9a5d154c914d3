#pragma once

#include "glue/link/GlueAppBase.h"

#include <functional>

namespace Vantor
{

class GlueClient;

/** An application that takes part in the link to the control application as long as it lives.

    Every class derived from it calls leaveLink first in its most derived destructor: from then on no hook is
    called. What the application still has to write to the shared tree comes before that call.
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
