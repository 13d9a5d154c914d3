#include "platform/SystemWindows.h"

#define JUCE_GUI_BASICS_INCLUDE_XHEADERS 1
#include <juce_gui_basics/juce_gui_basics.h>

#if JUCE_LINUX
 #include <juce_events/native/juce_linux_EventLoopInternal.h>

 #include <algorithm>
 #include <span>
#elif JUCE_WINDOWS
 #include <windows.h>
#endif

namespace Vantor::Platform
{

#if JUCE_LINUX

namespace
{

Display* findDisplay()
{
    const auto* system = juce::XWindowSystem::getInstanceWithoutCreating();
    return system != nullptr ? system->getDisplay() : nullptr;
}

/** The nearest window around this one that the window manager looks after, or None. */
Window findManagedAncestor (Display* display, Window window)
{
    const auto& x11 = *juce::X11Symbols::getInstance();
    const auto managed = juce::XWindowSystem::getInstance()->getAtoms().state;

    Window root = None, parent = None;
    Window* children = nullptr;
    unsigned int numChildren = 0;

    while (managed != None && x11.xQueryTree (display, window, &root, &parent, &children, &numChildren) != 0)
    {
        if (children != nullptr)
            x11.xFree (children);

        if (parent == root || parent == None)
            break;

        if (juce::XWindowSystemUtilities::GetXProperty (display, parent, managed, 0, 1, false, managed).success)
            return parent;

        window = parent;
    }

    return None;
}

/** As a window manager does it: some toolkits take their keys in a hidden child window, and want to be told. */
void focusManagedWindow (Display* display, Window window)
{
    const auto& x11 = *juce::X11Symbols::getInstance();
    const auto& atoms = juce::XWindowSystem::getInstance()->getAtoms();
    const auto takeFocus = atoms.protocolList[juce::XWindowSystemUtilities::Atoms::TAKE_FOCUS];

    const juce::XWindowSystemUtilities::GetXProperty property (display, window, atoms.protocols, 0, 32, false, XA_ATOM);
    const std::span protocols (reinterpret_cast<const Atom*> (property.data), property.success ? property.numItems : 0);

    x11.xSetInputFocus (display, window, RevertToParent, CurrentTime);

    if (std::find (protocols.begin(), protocols.end(), takeFocus) != protocols.end())
    {
        XEvent event {};
        event.xclient.type = ClientMessage;
        event.xclient.window = window;
        event.xclient.message_type = atoms.protocols;
        event.xclient.format = 32;
        event.xclient.data.l[0] = static_cast<long> (takeFocus);
        event.xclient.data.l[1] = CurrentTime;
        x11.xSendEvent (display, window, False, NoEventMask, &event);
    }

    x11.xFlush (display);
}

bool isKeyboardNeeded()
{
    return juce::Component::getCurrentlyFocusedComponent() != nullptr
           || juce::Component::getCurrentlyModalComponent() != nullptr
           || juce::ModifierKeys::currentModifiers.isAnyMouseButtonDown(); // the release may open a text box
}

}

void deliverWaitingWindowEvents()
{
    auto* const display = findDisplay();

    if (display == nullptr || juce::X11Symbols::getInstance()->xEventsQueued (display, QueuedAlready) == 0)
        return;

    // The events are handled asynchronously, since one of them can close the calling window.
    juce::MessageManager::callAsync ([connection = juce::X11Symbols::getInstance()->xConnectionNumber (display)] {
        juce::LinuxEventLoopInternal::invokeEventLoopCallbackForFd (connection);
    });
}

void adoptWindowBounds (const juce::Component& component)
{
    auto* const display = findDisplay();
    auto* const peer = component.getPeer();

    // Only the plug-in wrappers make windows without any style.
    if (display == nullptr || peer == nullptr || peer->getStyleFlags() != 0)
        return;

    const juce::XWindowSystemUtilities::ScopedXLock lock;
    const auto window = reinterpret_cast<Window> (peer->getNativeHandle());
    XWindowAttributes attributes {};

    if (juce::X11Symbols::getInstance()->xGetWindowAttributes (display, window, &attributes) != 0)
    {
        const juce::Rectangle<int> bounds (attributes.x, attributes.y, attributes.width, attributes.height);
        peer->getComponent().setBounds (bounds / peer->getPlatformScaleFactor());
    }
}

void returnIdleKeyboardToDaw (const juce::Component& window)
{
    auto* const display = findDisplay();
    auto* const peer = window.getPeer();

    if (display == nullptr || peer == nullptr || ! juce::Process::isForegroundProcess() || isKeyboardNeeded())
        return;

    const juce::XWindowSystemUtilities::ScopedXLock lock;
    Window focused = None;
    auto revertTo = 0;
    juce::X11Symbols::getInstance()->xGetInputFocus (display, &focused, &revertTo);

    // The window of a hosted effect, which lies in ours, decides for itself.
    if (focused != reinterpret_cast<Window> (peer->getNativeHandle()))
        return;

    if (const auto dawWindow = findManagedAncestor (display, focused); dawWindow != None)
        focusManagedWindow (display, dawWindow);
}

#else

void deliverWaitingWindowEvents()
{
}
void adoptWindowBounds (const juce::Component&) {}
void returnIdleKeyboardToDaw (const juce::Component&) {}

#endif

namespace
{

/** Whether a button that the framework takes for held is up, and no event is on its way that tells so. */
bool hasMissedRelease()
{
    if (! juce::Desktop::getInstance().getMainMouseSource().isDragging())
        return false;

#if JUCE_LINUX
    auto* const display = findDisplay();

    if (display == nullptr)
        return false;

    const auto& x11 = *juce::X11Symbols::getInstance();
    const juce::XWindowSystemUtilities::ScopedXLock lock;
    Window root = None, child = None;
    int x = 0, y = 0, childX = 0, childY = 0;
    unsigned int state = 0;
    x11.xQueryPointer (display, x11.xDefaultRootWindow (display), &root, &child, &x, &y, &childX, &childY, &state);

    // Events from before the answer have arrived with it.
    return (state & (Button1Mask | Button2Mask | Button3Mask)) == 0 && x11.xEventsQueued (display, QueuedAlready) == 0;
#elif JUCE_WINDOWS
    return GetCapture() == nullptr; // the framework's window has it from each press to its release
#else
    return false;
#endif
}

}

void endLostMousePress (juce::Component& window)
{
    if (! hasMissedRelease())
        return;

    // The release is handled asynchronously, since it can close the calling window.
    juce::MessageManager::callAsync ([safeWindow = juce::Component::SafePointer (&window)] {
        auto* const peer = safeWindow != nullptr ? safeWindow->getPeer() : nullptr;

        if (peer == nullptr || ! hasMissedRelease())
            return;

        const auto place = juce::Desktop::getInstance().getMainMouseSource().getRawScreenPosition();
        auto& keys = juce::ModifierKeys::currentModifiers;
        keys = keys.withoutMouseButtons();
        peer->handleMouseEvent (juce::MouseInputSource::InputSourceType::mouse, peer->globalToLocal (place), keys,
                                juce::MouseInputSource::defaultPressure, juce::MouseInputSource::defaultOrientation,
                                juce::Time::currentTimeMillis());
    });
}

bool isDawQuitting()
{
#if JUCE_WINDOWS
    MSG message;
    return PeekMessageW (&message, nullptr, WM_QUIT, WM_QUIT, PM_NOREMOVE) != FALSE;
#else
    return false;
#endif
}

}
