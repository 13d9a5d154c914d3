#pragma once

#include <functional>

/** The message loop in steps, for programs with a main function of their own (tools and tests). Plug-ins
    leave the loop to their host. */
namespace Vantor::Platform
{

/** Delivers the messages that wait, until none is left. Only the program's main thread may call it. */
void deliverMessages();

/** Goes on delivering messages for this long. */
void deliverMessagesFor (int milliseconds);

/** Delivers messages until the condition holds. Returns false when it did not within the time: a very long one by default,
    since a busy machine can be slow.
*/
[[nodiscard]] bool waitUntil (const std::function<bool()>& condition, int timeoutMs = 20000);

}
