#include "host/rack-view/VantorMirelAudioProcessorEditor.h"
#include "tests/host/link/LinkedInstance.h"
#include "tests/host/support/Controls.h"
#include "tests/support/TemporaryHome.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace Vantor::Mirel::Test
{

class HostWindow : public testing::Test
{
protected:
    void open() { editor = std::make_unique<VantorMirelAudioProcessorEditor> (instance.processor); }

    void link (ChannelReference channel)
    {
        instance.machine.linkChannel (channel);
        press (*editor, "yes");
    }

    /** The text of the first answer; empty when nothing is asked. */
    juce::String getQuestion() const
    {
        return isShown (*editor, "yes") ? findShown<juce::Button> (*editor, "yes").getButtonText() : juce::String();
    }

    ChannelShell& getShell() const { return findShown<ChannelShell> (*editor); }

    const Vantor::Test::TemporaryHome home;
    DeviceState state { { InterfaceModel::corvaneDesktop } };
    LinkedInstance instance { state };
    std::unique_ptr<VantorMirelAudioProcessorEditor> editor;
};

TEST_F (HostWindow, growsByAColumnForEachLinkedInput)
{
    open();
    EXPECT_EQ (editor->getLocalBounds(), juce::Rectangle<int> (770, 731));

    link ({ .index = 2 });
    EXPECT_EQ (editor->getWidth(), 850);
    EXPECT_EQ (findShown<FxNavigator> (*editor).getBounds(), juce::Rectangle<int> (80, 40, 770, 580));
    EXPECT_EQ (findShown<FooterComponent> (*editor).getBounds(), juce::Rectangle<int> (80, 620, 770, 111));
    EXPECT_FALSE (getShell().isCovered());

    // The control application asks for the pair. The old link holds until the answer.
    juce::ValueTree (instance.processor.getAppTree()).setProperty (Id::linkedFxChannel, -1, nullptr);
    EXPECT_EQ (editor->getWidth(), 850);
    EXPECT_TRUE (getShell().isCovered());

    press (*editor, "no");
    EXPECT_EQ (editor->getWidth(), 930);
    EXPECT_FALSE (getShell().isCovered());

    instance.machine.linkChannel ({});
    EXPECT_EQ (editor->getWidth(), 770);
}

TEST_F (HostWindow, hasNoStripsInTheControlApplication)
{
    juce::ValueTree (instance.processor.getAppTree()).setProperty (Id::hostIsKestrel, true, nullptr);
    open();
    link ({ .index = 0 });
    EXPECT_EQ (editor->getWidth(), 770);
}

TEST_F (HostWindow, coversTheStripOfAnInterfaceThatHasGone)
{
    open();
    link ({ .index = 0 });
    state.getDevices().removeChild (0, nullptr);
    deliverMessages();

    EXPECT_EQ (editor->getWidth(), 850);
    EXPECT_TRUE (getShell().isCovered());
    EXPECT_FALSE (isShown (*editor, "Channel Link"));
    EXPECT_FALSE (isShown (*editor, "Copy to"));
}

TEST_F (HostWindow, showsOnlyTheQuestionThatIsOpen)
{
    LinkedInstance other (state);
    other.openWindow();
    other.machine.linkChannel ({ .index = 0 });
    other.answer (true);

    instance.machine.linkChannel ({ .index = 0 });
    open();
    EXPECT_EQ (getQuestion(), "Proceed") << "asked before the window was there";
    EXPECT_FALSE (isShown (*editor, "dontAskAgain"));

    instance.machine.linkChannel ({});
    EXPECT_EQ (getQuestion(), "") << "its link change has ended";

    instance.machine.linkChannel ({ .index = 0 });
    press (*editor, "yes");
    EXPECT_EQ (getQuestion(), "Keep DAW Mirel settings") << "the answer has brought the next";

    press (*editor, "dontAskAgain");
    press (*editor, "no");
    EXPECT_EQ (getQuestion(), "");
    EXPECT_EQ (instance.getLinkValue(), 1);
    EXPECT_EQ (other.getLinkValue(), 0);
    EXPECT_EQ (LinkQuestion::findRememberedAnswer (state.getDevices().getChild (0)), std::optional (false));
}

TEST_F (HostWindow, opensAndClosesWhileSoundAndMeterDataCome)
{
    open();
    link ({ .index = 0, .isStereo = true });
    fill (instance.getRack(), "first second");
    instance.processor.prepareToPlay (48000.0, 64);

    std::atomic<bool> isDone { false };
    std::thread audio ([&] {
        juce::AudioBuffer<float> buffer (2, 64);
        juce::MidiBuffer midi;
        buffer.clear();

        for (; ! isDone; juce::Thread::sleep (1))
            instance.processor.processBlock (buffer, midi);
    });

    const MeterReading readings[16] = {};

    for (std::size_t numReadings = 0; numReadings <= std::size (readings); ++numReadings)
    {
        editor.reset();
        open();
        EXPECT_TRUE (GlueAppBase::anyoneWantsMeterData());
        static_cast<GlueAppBase&> (instance.processor).meterDataReceived ("dev0", readings, numReadings);

        // Every other window closes with its messages still under way.
        if (numReadings % 2 == 0)
            deliverMessages();
    }

    isDone = true;
    audio.join();
    editor.reset();
    EXPECT_FALSE (GlueAppBase::anyoneWantsMeterData());
    EXPECT_EQ (instance.processor.onMeterData, nullptr);
}

}
