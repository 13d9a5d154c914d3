#pragma once

#include <functional>

namespace Vantor::Test
{

/** Delivers the messages that wait, until none is left. Only the test's main thread may call it. */
void deliverMessages();

/** Delivers messages until the condition holds. Returns false when it did not within the time. */
[[nodiscard]] bool waitUntil (const std::function<bool()>& condition, int timeoutMs = 5000);

}
