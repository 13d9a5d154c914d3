/*
 * Blocks SIGPIPE in the calling thread's signal mask, which threads started from it later inherit.
 */
#include "platform/BrokenPipes.h"

#if ! defined(_WIN32)
 #include <signal.h>
#endif

namespace Vantor::Platform
{

void ignoreBrokenPipes() noexcept
{
#if ! defined(_WIN32)
    sigset_t signals;
    sigemptyset (&signals);
    sigaddset (&signals, SIGPIPE);
    pthread_sigmask (SIG_BLOCK, &signals, nullptr);
#endif
}

}
