#include "platform/MessagePump.h"
#include "tests/host/support/EffectInstallation.h"
#include "tests/libraries/Vst2Instance.h"
#include "tools/plugin-host/EditorWindow.h"
#include "tools/plugin-host/ExampleEffects.h"
#include "tools/plugin-host/PluginLoader.h"
#include "tools/plugin-host/PluginState.h"
#include "tools/plugin-host/ScopedFramework.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace Vantor::Test
{

namespace
{

juce::File library (const char* name)
{
    return juce::File (VANTOR_PLUGINS).getChildFile (name);
}

}

/** Two threads of a DAW, or of VantorMirel's two formats, in the same library. If they deadlock, this test never ends. */
TEST (Threads, openShowAndCloseTheSameEffectSideBySide)
{
    const auto useEffect = [] {
        for (int round = 0; round < 10; ++round)
        {
            Vst2Instance effect (library ("RTV-2C.so"));
            effect.show();

            for (int i = 0; i < 10; ++i)
            {
                effect.idle();
                juce::Thread::sleep (5);
            }

            if (round % 2 == 0)
                effect.hide();
        }
    };

    std::thread other (useEffect);
    useEffect();
    other.join();
}

/** As in a DAW that has a thread of its own for VST2 windows: this thread shows the VST3 and loads, saves and closes the VST2. */
TEST (Threads, shareVantorMirelAndItsEffects)
{
    const Hosting::ScopedFramework framework;
    const EffectInstallation installation { "RTV-2C.so" };
    const auto project = Hosting::makeExampleRack (1);

    juce::String error;
    const auto vst3 = Hosting::PluginLoader().load (library ("VantorMirel.vst3"), error);
    ASSERT_NE (vst3, nullptr) << error;
    Hosting::restoreOwnState (*vst3, project);

    Vst2Instance vst2 (library ("VantorMirel.so"));
    vst2.restore (project);
    std::atomic<bool> finished { false };

    std::thread windows ([&] {
        vst2.show();

        while (! finished)
        {
            vst2.idle();
            std::this_thread::yield();
        }
    });

    for (int round = 0; round < 20; ++round)
    {
        // At such a scale the effect's window asks for a new size while it opens.
        const Hosting::EditorWindow window (*vst3, 1.333f, Hosting::EditorWindow::Frame::none);
        Platform::deliverMessagesFor (10 * round);

        Vst2Instance second (library ("VantorMirel.so"));
        second.restore (project);
        EXPECT_GE (second.save().getSize(), project.getSize()) << "its effect is lost";
    }

    finished = true;
    windows.join(); // the window is still open when this thread closes the plug-in
}

/** Only the thread of an open window delivers messages, so no other may wait for them while that thread is busy or waiting itself. */
TEST (Threads, saveTheLatestStateBesideAWindow)
{
    const Hosting::ScopedFramework framework;
    const EffectInstallation installation { "RTV-2C.so" };

    Vst2Instance vst2 (library ("VantorMirel.so"));
    vst2.restore (Hosting::makeExampleRack (1));
    vst2.show();
    constexpr int lowBoost = 3;
    const auto before = vst2.save();

    std::thread ([] { const Vst2Instance other (library ("VantorMirel.so")); }).join();
    vst2.setParameter (lowBoost, 0.7f);
    const auto saved = vst2.save();
    EXPECT_NE (saved, before) << "after another thread has used the library";

    vst2.idle();
    vst2.setParameter (lowBoost, 0.2f);
    std::thread ([&] { EXPECT_NE (vst2.save(), saved) << "on another thread"; }).join();
}

/** A DAW may hold a lock while it saves, and need the same one to be told of a change. So the window's thread waits there. */
TEST (Threads, saveWhileTheWindowsThreadWaitsInTheDaw)
{
    Vst2Instance compressor (library ("Brannic.so"));
    compressor.show();
    juce::MemoryBlock saved;

    compressor.onGrab = [&] {
        const auto start = juce::Time::getMillisecondCounter();
        std::thread ([&] { saved = compressor.save(); }).join();
        EXPECT_LT (juce::Time::getMillisecondCounter() - start, 500u) << "a project has many instances";
    };

    compressor.click ({ 154, 438 }); // the fader "Ratio"
    compressor.idle();
    EXPECT_FALSE (saved.isEmpty());
}

}
