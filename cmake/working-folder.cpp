/*  What the framework gets for File::setAsCurrentWorkingDirectory.

    It enters a folder to load a plug-in, and to let the file dialog of Linux begin there. But the working folder belongs to the
    whole DAW, which may be saving its project. So only the programs that the framework starts enter the folder.
*/

#include <juce_core/juce_core.h>

#if JUCE_WINDOWS

extern "C" bool __wrap__ZNK4juce4File28setAsCurrentWorkingDirectoryEv (const juce::File&)
{
    return true;
}

#else

 #include <climits>
 #include <unistd.h>

namespace
{
thread_local char enteredFolder[PATH_MAX]; // an object would keep the plug-in loaded as long as the thread lives
}

extern "C" bool __wrap__ZNK4juce4File28setAsCurrentWorkingDirectoryEv (const juce::File& folder)
{
    folder.getFullPathName().copyToUTF8 (enteredFolder, sizeof (enteredFolder));
    return true;
}

extern "C" int __real_execvp (const char* program, char* const arguments[]);

extern "C" int __wrap_execvp (const char* program, char* const arguments[])
{
    juce::ignoreUnused (chdir (enteredFolder));
    return __real_execvp (program, arguments);
}

#endif
