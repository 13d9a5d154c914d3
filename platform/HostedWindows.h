#pragma once

/** What a plug-in needs on Linux when the windows of other plug-ins lie in its own. Elsewhere these do nothing. Message thread. */
namespace Vantor::Platform
{

/** Each plug-in has its own connection to the display, so a request of ours can arrive after a hosted window was closed. The
    display answers with an error, on which most DAWs quit. This drops such errors, on our connection only.
*/
void ignoreErrorsOfClosedWindows();

/** Whether any window lies in this one, given by its handle. */
bool hasChildWindow (void* windowHandle);

}
