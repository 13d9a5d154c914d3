#pragma once

namespace Vantor::Platform
{

/** Lets the message thread do soon what the first window of a process would otherwise wait for. Any thread. */
void prepareFirstWindow();

}
