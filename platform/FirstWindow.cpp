#include "platform/FirstWindow.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Platform
{

void prepareFirstWindow()
{
    // On Linux the framework starts another program to learn the desktop's colours, and opens every installed typeface.
    // Until a window opens, the plug-in has its own message thread, so this doesn't hold up the DAW. It is left out under
    // the address sanitiser, where the forked process can deadlock in the allocator.
#if JUCE_LINUX && ! defined(__SANITIZE_ADDRESS__)
    juce::MessageManager::callAsync ([] {
        juce::Desktop::getInstance();
        juce::Font::findAllTypefaceNames();
    });
#endif
}

}
