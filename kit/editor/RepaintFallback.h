#pragma once

#include "platform/SystemWindows.h"

#include <juce_gui_basics/juce_gui_basics.h>

namespace Vantor
{

/** Paints what has changed where nobody else does.

    On Windows the framework paints when the screen begins its next picture. Wine never tells when that is, nor do some
    remote sessions and virtual machines: windows there would stay as they were when they opened.
*/
class RepaintFallback
{
public:
    explicit RepaintFallback (juce::Component& window) : screen (&window, [this, &window] { pictureBegins (window); }) {}

    /** To be called in the window's timer. It serves all windows of the plug-in, menus too. */
    void update() const
    {
        constexpr juce::uint32 longestWaitMs = 250;
        Platform::deliverWaitingWindowEvents();

        if (juce::Time::getMillisecondCounter() - lastPicture < longestWaitMs)
            return;

        for (int i = juce::ComponentPeer::getNumPeers(); --i >= 0;)
            if (auto* peer = juce::ComponentPeer::getPeer (i))
                peer->performAnyPendingRepaintsNow();
    }

private:
    void pictureBegins (const juce::Component& window)
    {
        if (lastPicture == 0)
            Platform::adoptWindowPosition (window);

        lastPicture = juce::Time::getMillisecondCounter();
    }

    juce::uint32 lastPicture = 0;
    juce::VBlankAttachment screen;
};

}
