#include "platform/FirstWindow.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Platform
{

void prepareFirstWindow()
{
    // On Linux the framework starts another program to learn the desktop's colours, and opens every installed typeface.
    // Until there is a window, a plug-in's message thread is its own there, so nobody waits for it. Under the address sanitiser
    // the new process could hang for ever, in the memory of threads that it doesn't have.
#if JUCE_LINUX && ! defined(__SANITIZE_ADDRESS__)
    juce::MessageManager::callAsync ([] {
        juce::Desktop::getInstance();
        juce::Font::findAllTypefaceNames();
    });
#endif
}

}
