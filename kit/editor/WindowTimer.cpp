#include "kit/editor/WindowTimer.h"

#include "platform/SystemWindows.h"

#include <utility>

namespace Vantor
{

namespace
{

/** How long a window keeps quiet when the DAW is about to quit. */
constexpr int quietMs = 1000;

}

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
    if (getTimerInterval() == quietMs)
        start();

    juce::NullCheckedInvocation::invoke (update);
    Platform::endLostMousePress (window);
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
    constexpr juce::uint32 longestWaitMs = 250;
    const auto now = juce::Time::getMillisecondCounter();
    auto isNeeded = now - lastPicture >= longestWaitMs;

#if JUCE_LINUX
    // A window that has painted nothing for three seconds loses its image. Its next painting would count as its first, which moves
    // it back to where the framework last knew it to be.
    constexpr juce::uint32 longestIdleMs = 1000;
    isNeeded = isNeeded || now - lastRepaint >= longestIdleMs;
#endif

    if (! isNeeded)
        return;

    prepareFirstPicture();
    lastRepaint = now;

    // On Windows looking for messages delivers some, and one of them can close this window.
    const juce::Component::SafePointer<juce::Component> self (&window);

    for (int i = juce::ComponentPeer::getNumPeers(); --i >= 0;)
    {
        if (Platform::isDawQuitting())
        {
            if (self != nullptr)
                startTimer (quietMs);

            return;
        }

        if (auto* peer = juce::ComponentPeer::getPeer (i))
            peer->performAnyPendingRepaintsNow();
    }
}

}
