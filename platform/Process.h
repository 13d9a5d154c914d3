#pragma once

namespace Vantor::Platform
{

/** The number that the system gives this process. */
int processId() noexcept;

}
