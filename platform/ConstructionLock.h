#pragma once

#include <juce_events/juce_events.h>

namespace Vantor::Platform
{

/** To be held while a plug-in's processor is built. VST3 hosts on Linux build it on a thread of their own while the
    plug-in's message thread runs, which could call a processor that is half there. Destroying is locked by the framework.
*/
class ConstructionLock
{
public:
    ConstructionLock() {}

private:
#if JUCE_LINUX
    const juce::MessageManagerLock lock;
#endif
};

}
