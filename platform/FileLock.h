#pragma once

#include <juce_core/juce_core.h>

namespace Vantor::Platform
{

/** Waits until nobody else holds this lock on the file: no other thread, plug-in library or process. Does nothing when
    the file can't be opened, and on Windows, where all plug-ins share one message thread.
*/
class FileLock
{
public:
    explicit FileLock (const juce::String& path);
    ~FileLock();

private:
    int descriptor = -1;

    JUCE_DECLARE_NON_COPYABLE (FileLock)
};

}
