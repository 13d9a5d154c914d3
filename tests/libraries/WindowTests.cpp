#include "platform/MessagePump.h"
#include "tests/libraries/Vst2Instance.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/ScopedFramework.h"

#include <gtest/gtest.h>

#include <optional>

namespace Vantor::Test
{

/** All windows of a VST3 library live on the run loop of the DAW that the first one has brought. */
TEST (Windows, ofTheSameLibraryGoOnWhenOneOfThemCloses)
{
    const Hosting::ScopedFramework framework;
    const juce::File library = juce::File (VANTOR_TEST_PLUGINS).getChildFile ("Plain Gain.vst3");
    juce::String error;
    const auto closing = Hosting::PluginLoader().load (library, error);
    const auto staying = Hosting::PluginLoader().load (library, error);
    ASSERT_TRUE (closing != nullptr && staying != nullptr) << error;

    std::optional<Hosting::EditorWindow> closingWindow (std::in_place, *closing, 1.0f, Hosting::EditorWindow::Frame::none);
    const Hosting::EditorWindow window (*staying, 1.0f, Hosting::EditorWindow::Frame::none);
    ASSERT_TRUE (closingWindow->isOpen() && window.isOpen());

    Platform::deliverMessagesFor (500);
    closingWindow.reset();
    Platform::deliverMessagesFor (500);

    // The window shows the gain.
    const auto before = window.photograph();
    staying->getParameters()[0]->setValue (0.1f);

    EXPECT_TRUE (Platform::waitUntil ([&] {
        Platform::deliverMessagesFor (100);
        return ! Hosting::areEqual (window.photograph(), before);
    },
                                      5000));
}

/** A window that was left would hold the plug-in's messages, which nobody delivers for a closed one. */
TEST (Windows, ofAVst2CloseWithTheirTextBoxes)
{
    Vst2Instance compressor (juce::File (VANTOR_PLUGINS).getChildFile ("Brannic.so"));
    compressor.show();
    compressor.click ({ 171, 440 }); // the value of "Ratio"
    compressor.idle();
    EXPECT_TRUE (compressor.hide());
}

/** No window hears of a mouse button that goes up after the DAW has closed or hidden the window in which it went down. */
TEST (Windows, ofAVst2TakeTheNextClickAfterOneThatNeverEnded)
{
    Vst2Instance compressor (juce::File (VANTOR_PLUGINS).getChildFile ("Brannic.so"));
    int numGrabs = 0;
    compressor.onGrab = [&] { ++numGrabs; };

    const auto countGrabs = [&] {
        numGrabs = 0;

        for (int i = 0; i < 20; ++i)
        {
            compressor.idle();
            juce::Thread::sleep (10);
        }

        return numGrabs;
    };

    for (const auto isClosed : { false, true })
    {
        compressor.show();
        compressor.press ({ 154, 438 }); // the fader "Ratio"
        EXPECT_EQ (countGrabs(), 1);

        if (isClosed)
        {
            compressor.hide();
            compressor.show();
            countGrabs();
        }

        compressor.click ({ 351, 440 }); // the fader "Attack"
        EXPECT_EQ (countGrabs(), 1) << (isClosed ? "closed and opened" : "left open");
        compressor.hide();
    }
}

}
