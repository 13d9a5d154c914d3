/*  What the framework gets for fdopen on Linux.

    It reads what another program prints through a stream, and then closes both the stream and its descriptor. In between, a
    thread of the DAW can have opened a file that was given the same number. So the stream gets a descriptor of its own.
*/

#include <fcntl.h>
#include <stdio.h>
#include <unistd.h>

FILE* __real_fdopen (int descriptor, const char* mode);
FILE* __wrap_fdopen (int descriptor, const char* mode);

FILE* __wrap_fdopen (int descriptor, const char* mode)
{
    const int own = fcntl (descriptor, F_DUPFD_CLOEXEC, 0);
    FILE* const stream = own >= 0 ? __real_fdopen (own, mode) : NULL;

    if (stream == NULL && own >= 0)
        close (own);

    return stream;
}
