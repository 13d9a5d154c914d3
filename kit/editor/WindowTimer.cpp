#include "kit/editor/WindowTimer.h"

#include "platform/SystemWindows.h"

#include <utility>

namespace Vantor
{

WindowTimer::WindowTimer (juce::Component& windowToServe, std::function<void()> updateToCall)
    : window (windowToServe), update (std::move (updateToCall)), screen (&window, [this] { pictureBegins(); })
{
}

void WindowTimer::start()
{
    startTimerHz (updatesPerSecond);
}

void WindowTimer::timerCallback()
{
    juce::NullCheckedInvocation::invoke (update);
    Platform::returnIdleKeyboardToDaw (window);
    Platform::deliverWaitingWindowEvents();
    paintIfNobodyDoes();
}

void WindowTimer::pictureBegins()
{
    prepareFirstPicture();
    lastPicture = juce::Time::getMillisecondCounter();
}

void WindowTimer::prepareFirstPicture() const
{
    if (lastPicture == 0)
        Platform::adoptWindowBounds (window);
}

/** This serves all windows of the plug-in, menus too. */
void WindowTimer::paintIfNobodyDoes()
{
    constexpr juce::uint32 longestWaitMs = 250, longestIdleMs = 1000;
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

}
