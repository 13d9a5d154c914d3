/*
 * Feeds a HostLink a command naming an instance and a tree holding a node of that name, in either
 * order. Once it has both, property changes on the node reach two callbacks, which the fixture
 * records.
 */
#include "kit/effect/HostLink.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

#include <thread>

namespace Vantor::Test
{

namespace
{

class HostLinks : public testing::Test
{
protected:
    HostLinks()
    {
        link.onEnablementChange = [this] (bool isEnabled) { enablements.push_back (isEnabled); };
        link.onReset = [this] { ++numResets; };
    }

    /** Sends VantorMirel's link command on another thread, as happens on Linux. */
    void send (const juce::String& instance)
    {
        juce::MemoryOutputStream stream;
        stream.writeString ("VMRL_Command");
        stream.writeString (instance);

        // Joined before the pump runs, so whatever read() posted is there to be delivered.
        std::thread ([&] { EXPECT_TRUE (link.read (stream.getData(), stream.getDataSize())); }).join();
        deliverMessages();
    }

    static juce::ValueTree makeRoot (const juce::ValueTree& instance)
    {
        // The tree shares the given node instead of copying it, so tests can change it from
        // outside.
        return { "root", {}, { { "Apps", {}, { { "Workstation", {}, { instance } } } } } };
    }

    HostLink link;
    std::vector<bool> enablements;
    int numResets = 0;
};

}

TEST_F (HostLinks, followsItsInstanceThroughEveryRoot)
{
    juce::ValueTree instance ("VantorMirel-VST3-{1}", { { "fxInstancesDisabledState", 1 } });
    const auto root = makeRoot (instance);

    send ("VantorMirel-VST3-{1}::PRN");
    EXPECT_TRUE (link.isEstablished());
    EXPECT_TRUE (link.isPrintInstance());
    EXPECT_TRUE (link.isInstanceEnabled());
    EXPECT_FALSE (link.getInstanceNode().isValid());

    link.setRoot (root);
    EXPECT_EQ (link.getInstanceNode(), instance);

    constexpr char command[] = "VMRL_Command\0VantorMirel-VST3-{1}::PRN";
    // sizeof counts the closing null, so the command is two strings with a null after each, just
    // as writeString() sends them.
    EXPECT_EQ (HostLink::makeCommand ("VantorMirel-VST3-{1}", true), juce::MemoryBlock (command, sizeof (command)));

    enablements.clear();
    instance.setProperty ("fxInstancesDisabledState", 2, nullptr);
    EXPECT_FALSE (link.isInstanceEnabled());
    instance.setProperty ("fxInstancesDisabledState", 1, nullptr);
    // Going from 1 to 7 leaves a print instance enabled, so no third call is recorded.
    instance.setProperty ("fxInstancesDisabledState", 7, nullptr);
    instance.setProperty ("shouldReset", true, nullptr);
    EXPECT_EQ (enablements, (std::vector<bool> { false, true }));
    EXPECT_EQ (numResets, 1);

    auto successor = instance.createCopy();
    const auto newRoot = makeRoot (successor);
    link.setRoot (newRoot);
    // Any change of the property resets, even to false. The old node's change below must go
    // unheard, which leaves the total at 2.
    successor.setProperty ("shouldReset", false, nullptr);
    instance.setProperty ("shouldReset", false, nullptr);
    EXPECT_EQ (numResets, 2);
}

TEST_F (HostLinks, onlyPrintInstancesAreDisabledByTwo)
{
    juce::ValueTree instance ("Host", { { "fxInstancesDisabledState", 0 } });
    const auto root = makeRoot (instance);
    link.setRoot (root);
    send ("Host");

    EXPECT_FALSE (link.isPrintInstance());
    instance.setProperty ("fxInstancesDisabledState", 2, nullptr);
    EXPECT_TRUE (link.isInstanceEnabled());
    // 0 disables the instance when the link is made; 2 enables it, as the name has no "::PRN".
    EXPECT_EQ (enablements, (std::vector<bool> { false, true }));
}

TEST_F (HostLinks, ignoresOtherData)
{
    EXPECT_FALSE (link.read ("VC2!", 4));
    EXPECT_FALSE (link.read (nullptr, 0));
    EXPECT_FALSE (link.isEstablished());
}

}
