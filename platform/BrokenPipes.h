#pragma once

namespace Vantor::Platform
{

/** For threads that write to sockets: on the calling thread, writing to a peer that has gone fails like any
    other write. Otherwise Linux ends the whole process.
*/
void ignoreBrokenPipes() noexcept;

}
