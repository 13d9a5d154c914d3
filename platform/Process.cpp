/*
 * Reports this process's id and its host program's path and name.
 */
#include "platform/Process.h"

#if defined(_WIN32)
 #include <process.h>
#else
 #include <unistd.h>
#endif

namespace Vantor::Platform
{

int processId() noexcept
{
#if defined(_WIN32)
    return _getpid();
#else
    return static_cast<int> (getpid());
#endif
}

juce::String hostPath()
{
    return juce::File::getSpecialLocation (juce::File::hostApplicationPath).getFullPathName();
}

juce::String hostName()
{
    // "/opt/host.bin" gives "host"; a name without a full stop is kept whole.
    return juce::File (hostPath()).getFileName().upToFirstOccurrenceOf (".", false, false);
}

}
