#include "platform/Process.h"
#include "tests/host/link/LinkedInstance.h"
#include "tests/peer/Peer.h"

#include <gtest/gtest.h>

namespace Vantor::Mirel::Test
{

using Vantor::Test::makeDeviceState;
using Vantor::Test::Peer;
using Vantor::Test::waitUntil;

/** An instance with three effects, and a stand-in control application whose interface has one at its third input. */
class LinkToControlApplication : public testing::Test
{
protected:
    LinkToControlApplication()
    {
        fill (getTheirRack(), "hardware");
        GlueClientImpl::setPorts ({ peer.getPort() });
        instance.emplace();
        fill (instance->getOwnRack(), "a b c");
        instance->openWindow();
    }

    juce::ValueTree getTheirRack()
    {
        const auto inputs = peer.getState().getChildWithName (Id::dev).getChild (0).getChildWithName (Id::hwin);
        return inputs.getChildWithName ("hwin2").getChildWithName (Id::FX).getChildWithName (Id::monitorFx);
    }

    juce::ValueTree getTheirInstance()
    {
        const auto name = instance->processor.getAppTree().getType();
        return peer.getState().getChildWithName (Id::Apps).getChildWithName (juce::Identifier (Platform::hostName())).getChildWithName (name);
    }

    void answer (const char* button)
    {
        ASSERT_TRUE (waitUntil ([&] { return instance->machine.isRealSupportedDevice(); }));
        instance->machine.linkChannel ({ 2, false });
        ASSERT_TRUE (waitUntil ([&] { return peer.getDialogButtons().getChildWithName (button).isValid(); }));
        peer.pressButton (peer.getDialogButtons().getChildWithName (button), false);
    }

    Peer peer { makeDeviceState ({ InterfaceModel::corvaneDesktop }) };
    std::optional<LinkedInstance> instance;
};

TEST_F (LinkToControlApplication, keepsTheProjectsEffects)
{
    answer ("Keep DAW Mirel settings");
    EXPECT_TRUE (waitUntil ([&] { return effectsIn (getTheirRack()) == "a b c"; }));
    EXPECT_TRUE (waitUntil ([&] { return static_cast<int> (getTheirInstance()[Id::linkedFxChannel]) == 3; }));
    EXPECT_TRUE (waitUntil ([&] { return getTheirRack().isEquivalentTo (instance->getRack()); }));
    EXPECT_EQ (instance->getEffects(), "a b c");

    // The link comes back by itself, with the effects that were heard.
    peer.hangUp();
    ASSERT_TRUE (waitUntil ([&] { return ! instance->machine.isRealSupportedDevice(); }));
    EXPECT_EQ (instance->getEffects(), "a b c");
    fill (instance->getRack(), "edited");
    ASSERT_TRUE (waitUntil ([&] { return instance->isAsked(); }));
    instance->answer (true);
    EXPECT_TRUE (waitUntil ([&] { return effectsIn (getTheirRack()) == "edited"; }));
    EXPECT_TRUE (waitUntil ([&] { return ! peer.getDialogButtons().isValid(); })) << "the question was answered in the window";
}

TEST_F (LinkToControlApplication, keepsABypassOnBothSides)
{
    const SideEffectInstaller theirRules { peer.getState(), nullptr, buildFactoryTable() };
    instance->getOwnRack().setProperty (Id::bypassed, true, nullptr);
    answer ("Keep DAW Mirel settings");

    for (const auto isA : { true, false, true, false })
    {
        instance->getRack().setProperty (Id::ABStateIsA, isA, nullptr);
        EXPECT_TRUE (waitUntil ([&] { return getTheirRack().isEquivalentTo (instance->getRack()); })) << isA;
        EXPECT_TRUE (instance->getRack()[Id::bypassed]) << isA;
        EXPECT_EQ (instance->getEffects(), "a b c") << isA;
    }

    instance->machine.unlinkChannel();
    EXPECT_TRUE (waitUntil ([&] { return getTheirInstance().isEquivalentTo (instance->processor.getAppTree()); }));
    EXPECT_TRUE (instance->getOwnRack()[Id::bypassed]);
}

TEST_F (LinkToControlApplication, takesTheInterfacesEffects)
{
    answer ("Keep Hardware Mirel settings");
    EXPECT_TRUE (waitUntil ([&] { return instance->getEffects() == "hardware"; }));
    EXPECT_TRUE (waitUntil ([&] { return static_cast<int> (getTheirInstance()[Id::linkedFxChannel]) == 3; }));
    EXPECT_EQ (effectsIn (getTheirRack()), "hardware");
}

}
