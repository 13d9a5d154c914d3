#pragma once

#include <juce_gui_basics/juce_gui_basics.h>

#include <functional>

namespace Vantor
{

/** The timer of a plug-in's window. It updates the window, ends a mouse press whose end got lost, gives an idle keyboard back
    to the DAW, and paints what has changed where nobody else does.

    Declare it last, so that it ends first: on Windows a file dialog delivers the waiting messages while it is deleted
    with the window, and by then half of the window no longer exists.

    On Windows the framework paints when the screen begins its next picture. Wine never tells when that is, nor do some
    remote sessions and virtual machines: windows there would stay as they were when they opened.
*/
class WindowTimer final : private juce::Timer
{
public:
    static constexpr int updatesPerSecond = 30;

    explicit WindowTimer (juce::Component& window, std::function<void()> update = nullptr);

    void start();

private:
    void timerCallback() override;
    void pictureBegins();
    void prepareFirstPicture() const;
    void paintIfNobodyDoes();

    juce::Component& window;
    const std::function<void()> update;
    juce::uint32 lastPicture = 0, lastRepaint = 0;
    juce::VBlankAttachment screen;

    JUCE_DECLARE_NON_COPYABLE_WITH_LEAK_DETECTOR (WindowTimer)
};

}
