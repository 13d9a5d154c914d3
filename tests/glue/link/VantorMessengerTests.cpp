/*
 * Checks prompts that are shown by writing a title, flags and buttons into a messenger node of the
 * shared tree. With the node in place, the result can be read at once; without it, a prompt waits
 * until the node appears.
 */
#include "glue/link/VantorMessenger.h"

#include "glue/tree/Identifiers.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

namespace Vantor::Test
{

namespace
{

// The members are handles into one tree, so what is written through the root can be read from each
// of them. Children are declared before the parents that take them in.
struct Messenger : testing::Test
{
    juce::ValueTree buttons { Id::messageButtons };
    juce::ValueTree messenger { Id::VantorMessenger, {}, { buttons } };
    juce::ValueTree apps { Id::Apps, {}, { messenger } };
    juce::ValueTree devices { Id::dev, {}, { juce::ValueTree ("dev0") } };
    juce::ValueTree root { Id::root, {}, { apps, devices } };
};

}

TEST_F (Messenger, asksWhoseSettingsWin)
{
    VantorMessenger::showFirmwareUpdatePrompt (root, juce::ValueTree ("dev0", { { Id::name, "Desktop" } }), 0);
    // Replaces the firmware prompt just made; the expectations below describe this second message.
    VantorMessenger::askRecallPreference (root, "dev3");

    EXPECT_EQ (messenger[Id::infoMessageTitle].toString(), "Mirel settings to keep?");
    EXPECT_TRUE (messenger[Id::showInfoMessage]);
    EXPECT_TRUE (messenger[Id::showDontAsk]);
    EXPECT_FALSE (messenger[Id::showErrorMessage]) << "only one message is shown";

    ASSERT_EQ (buttons.getNumChildren(), 2);
    const auto first = buttons.getChild (0), second = buttons.getChild (1);
    EXPECT_TRUE (first.hasType ("Keep DAW Mirel settings"));
    EXPECT_TRUE (second.hasType ("Keep Hardware Mirel settings"));
    EXPECT_TRUE (first[Id::buttonBooleanValue]);
    EXPECT_FALSE (second[Id::buttonBooleanValue]);

    // Both buttons write to the same property and differ only in the value. The path comes from
    // the name passed in, "dev3", which the tree does not contain.
    for (const auto& button : buttons)
        EXPECT_EQ (button[Id::buttonBooleanPath].toString(), "/dev/dev3/recallDeviceStatePreference");

    VantorMessenger::clearMessage (root);
    EXPECT_EQ (buttons.getNumChildren(), 0);
    EXPECT_FALSE (messenger[Id::showInfoMessage]);
    EXPECT_TRUE (messenger[Id::errorMessageText].toString().startsWith ("1. Quit Vantor Kestrel 2"));
}

TEST_F (Messenger, isAwaitedByThePromptsThatWait)
{
    apps.removeChild (messenger, nullptr);
    VantorMessenger::askRecallPreference (root, "dev0");
    // Receives the device list instead of the root, yet has to reach the messenger in another
    // branch.
    VantorMessenger::askDefaultDevice (devices, "dev0");
    apps.appendChild (messenger, nullptr);

    ASSERT_TRUE (waitUntil ([&] { return messenger[Id::showInfoMessage]; }));
    // Two prompts were waiting, and the one asked last is what remains visible.
    EXPECT_EQ (messenger[Id::infoMessageTitle].toString(), "Corvane Desktop Found");
    EXPECT_EQ (buttons.getChild (0)[Id::buttonBooleanPath].toString(), "/Apps/VantorGlue/VantorDevices/dev0/isDefaultOutput");
}

}
