#include "platform/FileManager.h"

#if ! defined(_WIN32)
 #include <spawn.h>
 #include <sys/wait.h>
 #include <unistd.h>
#endif

namespace Vantor::Platform
{

void showInFileManager (const juce::File& file)
{
#if defined(_WIN32)
    file.revealToUser();
#else
    // The framework would pass the path through a shell, where a folder's name can run a command.
    const auto folder = (file.isDirectory() ? file : file.getParentDirectory()).getFullPathName();
    const char* const arguments[] = { "setsid", "--fork", "xdg-open", folder.toRawUTF8(), nullptr };
    pid_t process = 0;

    // setsid ends at once and leaves the file manager to the system, so that nobody has to wait for it.
    if (posix_spawnp (&process, arguments[0], nullptr, nullptr, const_cast<char* const*> (arguments), environ) == 0)
        waitpid (process, nullptr, 0);
#endif
}

}
