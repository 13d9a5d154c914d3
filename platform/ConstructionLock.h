#pragma once

#include <juce_events/juce_events.h>

namespace Vantor::Platform
{

/** Holds the message thread while a plug-in's processor is constructed. On Linux a DAW constructs a VST3 plug-in on its
    own thread while the plug-in's message thread runs, which could call the unfinished processor. The framework takes
    this lock itself for the destructor.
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
