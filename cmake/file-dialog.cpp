/*  What the framework's file dialog calls on Windows in place of dispatchNextMessageOnSystemQueue.

    It does so while it waits for the dialog's thread, inside the closing of a plug-in's window. The DAW's next message may remove
    the plug-in, so only those are handled on whose result another thread waits.
*/

#include <windows.h>

namespace juce
{

bool dispatchSentMessages (bool)
{
    MSG message;
    PeekMessageW (&message, nullptr, 0, 0, PM_NOREMOVE | PM_QS_SENDMESSAGE);
    return false;
}

}
