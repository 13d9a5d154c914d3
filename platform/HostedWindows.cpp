#include "platform/HostedWindows.h"

#define JUCE_GUI_BASICS_INCLUDE_XHEADERS 1
#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Platform
{

#if JUCE_LINUX

void ignoreErrorsOfClosedWindows()
{
    // The usual error handler belongs to the whole process. This filter comes before it, and ends with the connection.
    using Filter = Bool (*) (Display*, XErrorEvent*, void*);
    using SetFilter = Filter (*) (Display*, int, Filter);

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
    if (windowHandle == nullptr)
        return false;

    auto* const display = juce::XWindowSystem::getInstance()->getDisplay();
    const auto& x11 = *juce::X11Symbols::getInstance();
    const juce::XWindowSystemUtilities::ScopedXLock lock;

    Window root = None, parent = None;
    Window* children = nullptr;
    unsigned int numChildren = 0;
    x11.xQueryTree (display, reinterpret_cast<Window> (windowHandle), &root, &parent, &children, &numChildren);

    if (children != nullptr)
        x11.xFree (children);

    return numChildren > 0;
}

#else

void ignoreErrorsOfClosedWindows()
{
}
bool hasChildWindow (void*) { return false; }

#endif

}
