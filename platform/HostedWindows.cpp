/*
 * Finds and moves a window embedded in another, through Xlib on the framework's own display
 * connection. The child is looked up afresh at each call, so no handle is kept, yet it can still
 * close between two requests. The error filter covers that case and needs the connection to be
 * open already. Without JUCE_LINUX the functions are stubs.
 */
#include "platform/HostedWindows.h"

// Must come before the JUCE header, which only then brings in the X11 types used below.
#define JUCE_GUI_BASICS_INCLUDE_XHEADERS 1
#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Platform
{

#if JUCE_LINUX

namespace
{

/** The lowest window in this one, which is also the one that the framework places, or None. */
Window findChildWindow (void* windowHandle)
{
    auto* const display = juce::XWindowSystem::getInstance()->getDisplay();

    if (display == nullptr || windowHandle == nullptr)
        return None;

    const auto& x11 = *juce::X11Symbols::getInstance();
    const juce::XWindowSystemUtilities::ScopedXLock lock;

    Window root = None, parent = None, found = None;
    Window* children = nullptr;
    unsigned int numChildren = 0;
    x11.xQueryTree (display, reinterpret_cast<Window> (windowHandle), &root, &parent, &children, &numChildren);

    // The server lists children from bottom to top, so the first is the lowest. A failed query
    // leaves the count at 0 and the result None.
    if (numChildren > 0)
        found = children[0];

    if (children != nullptr)
        x11.xFree (children);

    return found;
}

}

void ignoreErrorsOfClosedWindows()
{
    // The usual error handler belongs to the whole process. This filter comes before it, and ends with the connection.
    using Filter = Bool (*) (Display*, XErrorEvent*, void*);
    using SetFilter = Filter (*) (Display*, int, Filter);

    // Doesn't open a connection just to filter its errors; without one, nothing is installed.
    const auto* system = juce::XWindowSystem::getInstanceWithoutCreating();
    auto* const display = system != nullptr ? system->getDisplay() : nullptr;
    juce::DynamicLibrary library ("libX11.so.6");
    const auto setFilter = reinterpret_cast<SetFilter> (library.getFunction ("XESetWireToError"));

    if (display != nullptr && setFilter != nullptr)
        for (const auto error : { BadWindow, BadDrawable })
            setFilter (display, error, [] (Display*, XErrorEvent*, void*) -> Bool { return False; });
}

bool hasChildWindow (void* windowHandle)
{
    return findChildWindow (windowHandle) != None;
}

bool keepChildWindowAt (juce::Rectangle<int> place, void* windowHandle)
{
    const auto window = findChildWindow (windowHandle);

    if (window == None)
        return false;

    auto* const display = juce::XWindowSystem::getInstance()->getDisplay();
    const auto& x11 = *juce::X11Symbols::getInstance();
    const juce::XWindowSystemUtilities::ScopedXLock lock;
    XWindowAttributes attributes {};

    // Zero means that the window's attributes couldn't be read, for instance because it has closed
    // since the lookup.
    if (x11.xGetWindowAttributes (display, window, &attributes) == 0)
        return false;

    // At some scales a window's own size is rounded another way.
    constexpr int roundingMargin = 2;
    const juce::Rectangle<int> bounds (attributes.x, attributes.y, attributes.width, attributes.height);

    // Containment both ways means that each edge is within 2 pixels of its place: a left edge off
    // by 2 stays, one off by 3 is moved.
    if (place.expanded (roundingMargin).contains (bounds) && bounds.expanded (roundingMargin).contains (place))
        return false;

    x11.xMoveResizeWindow (display, window, place.getX(), place.getY(), static_cast<unsigned int> (place.getWidth()),
                           static_cast<unsigned int> (place.getHeight()));
    // Xlib buffers requests; this sends the move now without waiting for an answer.
    x11.xFlush (display);
    return true;
}

#else

void ignoreErrorsOfClosedWindows()
{
}
bool hasChildWindow (void*) { return false; }
bool keepChildWindowAt (juce::Rectangle<int>, void*) { return false; }

#endif

}
