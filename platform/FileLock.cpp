#include "platform/FileLock.h"

#if ! defined(_WIN32)
 #include <cerrno>
 #include <fcntl.h>
 #include <sys/file.h>
 #include <unistd.h>
#endif

namespace Vantor::Platform
{

#if defined(_WIN32)

FileLock::FileLock (const juce::String&)
{
}
FileLock::~FileLock() = default;

#else

FileLock::FileLock (const juce::String& path) : descriptor (open (path.toRawUTF8(), O_RDONLY | O_CLOEXEC))
{
    while (descriptor >= 0 && flock (descriptor, LOCK_EX) != 0 && errno == EINTR)
        continue;
}

FileLock::~FileLock()
{
    if (descriptor < 0)
        return;

    flock (descriptor, LOCK_UN); // closing would not do while a child process has a copy of the descriptor
    close (descriptor);
}

#endif

}
