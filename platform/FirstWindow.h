#pragma once

namespace Vantor::Platform
{

/** Asks the message thread to do the framework's slow one-time setup now, so that the first window opens faster. Any
    thread.
*/
void prepareFirstWindow();

}
