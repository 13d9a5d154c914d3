#pragma once

#include <juce_graphics/juce_graphics.h>

/** What plug-ins need on Linux when the window of one lies in that of another. Elsewhere these do nothing. Message thread. */
namespace Vantor::Platform
{

/** Each plug-in has its own connection to the display, so a request of ours can arrive after another has closed the window. The
    display answers with an error, on which most DAWs quit. This drops such errors, on our connection only.
*/
void ignoreErrorsOfClosedWindows();

/** Whether any window lies in this one, given by its handle. */
bool hasChildWindow (void* windowHandle);

/** Puts the window that lies in this one, given by its handle, back to its place if it has left it. The place is in the
    display's pixels. Returns whether the window had to move.
*/
bool keepChildWindowAt (juce::Rectangle<int> place, void* windowHandle);

}
