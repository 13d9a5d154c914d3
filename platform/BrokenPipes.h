#pragma once

namespace Vantor::Platform
{

/** Makes a write to a closed socket fail like any other write on the calling thread. Without this, Linux ends the whole
    process with SIGPIPE.
*/
void ignoreBrokenPipes() noexcept;

}
