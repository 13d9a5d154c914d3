#include "platform/SystemWindows.h"

#define JUCE_GUI_BASICS_INCLUDE_XHEADERS 1
#include <juce_gui_basics/juce_gui_basics.h>

#if JUCE_LINUX
 #include <juce_events/native/juce_linux_EventLoopInternal.h>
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

void adoptWindowPosition (const juce::Component& component)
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
        const auto position = juce::Point (attributes.x, attributes.y).toDouble() / peer->getPlatformScaleFactor();
        peer->getComponent().setTopLeftPosition (position.roundToInt());
    }
}

bool hasChildWindowInCorner (void* windowHandle)
{
    auto* const display = findDisplay();

    if (display == nullptr || windowHandle == nullptr)
        return false;

    const auto& x11 = *juce::X11Symbols::getInstance();
    const auto window = reinterpret_cast<Window> (windowHandle);
    const juce::XWindowSystemUtilities::ScopedXLock lock;

    int x = 0, y = 0;
    Window child = None;
    return x11.xTranslateCoordinates (display, window, window, 0, 0, &x, &y, &child) != 0 && child != None;
}

#else

void deliverWaitingWindowEvents()
{
}
void adoptWindowPosition (const juce::Component&) {}
bool hasChildWindowInCorner (void*) { return false; }

#endif

}
