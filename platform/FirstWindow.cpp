#include "platform/FirstWindow.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor::Platform
{

void prepareFirstWindow()
{
    // On Linux the framework starts another program to learn the desktop's colours, and opens every installed typeface.
    // Until there is a window, a plug-in's message thread is its own there, so nobody waits for it.
#if JUCE_LINUX
    juce::MessageManager::callAsync ([] {
        juce::Desktop::getInstance();
        juce::Font::findAllTypefaceNames();
    });
#endif
}

}
