#pragma once

#include <functional>

/** Runs the message loop in steps, for programs with their own main function (tools and tests). Plug-ins leave the loop
    to the DAW.
*/
namespace Vantor::Platform
{

/** Delivers the messages that wait, until none is left. Only the program's main thread may call it. */
void deliverMessages();

/** Keeps delivering messages for this long. */
void deliverMessagesFor (int milliseconds);

/** Delivers messages until the condition holds, and returns false on a time-out. The default time-out is long, since a
    busy machine can be slow.
*/
[[nodiscard]] bool waitUntil (const std::function<bool()>& condition, int timeoutMs = 20000);

}
