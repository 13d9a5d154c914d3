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
    explicit RepaintFallback (juce::Component& windowToPaint) : window (windowToPaint), screen (&window, [this] { pictureBegins(); }) {}

    /** To be called in the window's timer. It serves all windows of the plug-in, menus too. */
    void update()
    {
        constexpr juce::uint32 longestWaitMs = 250, longestIdleMs = 1000;
        Platform::deliverWaitingWindowEvents();
        const auto now = juce::Time::getMillisecondCounter();

        // On Linux a window that has painted nothing for three seconds loses its image. Its next painting would count as its first,
        // which moves it back to where the framework last knew it to be.
        if (now - lastPicture < longestWaitMs && now - lastRepaint < longestIdleMs)
            return;

        prepareFirstPicture();
        lastRepaint = now;

        for (int i = juce::ComponentPeer::getNumPeers(); --i >= 0;)
            if (auto* peer = juce::ComponentPeer::getPeer (i))
                peer->performAnyPendingRepaintsNow();
    }

private:
    void pictureBegins()
    {
        prepareFirstPicture();
        lastPicture = juce::Time::getMillisecondCounter();
    }

    void prepareFirstPicture() const
    {
        if (lastPicture == 0)
            Platform::adoptWindowBounds (window);
    }

    juce::Component& window;
    juce::uint32 lastPicture = 0, lastRepaint = 0;
    juce::VBlankAttachment screen;
};

}
