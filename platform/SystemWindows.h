#pragma once

namespace juce
{
class Component;
}

/** What the framework's windows need when they lie in a plug-in, on Linux unless said otherwise. Elsewhere these do nothing.
    Message thread.
*/
namespace Vantor::Platform
{

/** The framework looks for a window's events only when new ones arrive. Those that came with the reply to a request wait until
    then, and a part of the window that was uncovered stays unpainted. This lets them be handled soon.
*/
void deliverWaitingWindowEvents();

/** The framework's first painting gives a plug-in's window the bounds back with which it was created, unless the framework has
    heard by then that the window's owner has placed it elsewhere. Call this just before, with any component of the window.
*/
void adoptWindowBounds (const juce::Component&);

/** A mouse button can go up after the DAW has closed or hidden the window in which it went down. The framework never hears of
    that: a fader would follow the mouse when the window is shown again, and the next click would do nothing. This ends such a
    press, on Windows too. Call it in the window's timer.
*/
void endLostMousePress (juce::Component& window);

/** The framework takes the keyboard focus at each click and swallows all keys from then on, the DAW's space bar too. This
    gives the focus back to the DAW's window around ours, unless a text box, a dialog or a menu is using it. Call it in
    the window's timer.
*/
void returnIdleKeyboardToDaw (const juce::Component& window);

/** Whether the DAW has still to take WM_QUIT from its queue (Windows). Ask before each window that is painted out of turn: the
    framework takes it then, whatever message it looks for, and the DAW would run for ever. The DAW only gets it when no other
    message waits, so keep quiet meanwhile.
*/
bool isDawQuitting();

}
