#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "host/loading/RackLoader.h"
#include "tests/host/link/LinkedInstance.h"
#include "tests/host/support/EffectInstallation.h"

#include <gtest/gtest.h>

namespace Vantor::Mirel::Test
{

TEST (SoundOfALinkedInstance, goesOnWhileItsRacksAreExchanged)
{
    const Vantor::Test::EffectInstallation installation { "Brannic.so", "Selvane.so" };
    const DeviceState state { { InterfaceModel::corvaneDesktop } };
    HostParts parts;
    parts.makeDeviceLink = [] (auto& processor) { return std::make_unique<VMRLStateMachine> (processor); };
    parts.makeEffectLoader = [] (auto& processor) { return std::make_unique<RackLoader> (processor, 1); };
    VantorMirelAudioProcessor processor (parts);
    state.attach (processor);

    auto project = LinkedInstance::makeState ({}, 3);
    auto rack = project.getChild (0).getChild (0);
    rack.appendChild (FxTree::writeDefaultParameters (EffectType::modernCompressor, "fx0"), nullptr);
    rack.appendChild (FxTree::writeDefaultParameters (EffectType::modernEq, "fx1"), nullptr);
    rack.getChild (0).getChild (0).getChildWithName (Id::Threshold).setProperty (Id::value, 0.25, nullptr);

    const auto getPlugins = [&] {
        std::vector<juce::AudioProcessor*> plugins;

        for (const auto& effect : processor.monitorChain.getEffects())
            plugins.push_back (&effect->getPlugin());

        return plugins;
    };

    // The project sounds while the question is open.
    auto& machine = static_cast<VMRLStateMachine&> (processor.getDeviceLink());
    machine.recall (project);
    EXPECT_TRUE (machine.isChangingLink());
    ASSERT_TRUE (Vantor::Test::waitUntil ([&] { return ! processor.getEffectLoader().isLoading(); }));
    const auto plugins = getPlugins();
    ASSERT_EQ (plugins.size(), 2u);

    // Linked with the project's effects from now on.
    auto application = processor.getAppTree();
    state.getDevices().getChild (0).setProperty (Id::recallDeviceStatePreference, 1, nullptr);
    deliverMessages();

    for (const auto& device : { "dev0", "", "dev0" })
    {
        application.setProperty (Id::selectedDevice, device, nullptr);
        EXPECT_EQ (processor.effectsChannel.getRack (Rack::monitor) == state.getRack (2), machine.isRealSupportedDevice());
        EXPECT_EQ (getPlugins(), plugins);
    }

    machine.unlinkChannel();
    EXPECT_EQ (getPlugins(), plugins);
    EXPECT_FALSE (processor.getEffectLoader().isLoading());
    EXPECT_EQ (static_cast<double> (processor.effectsChannel.getSlot (Rack::monitor, 0).getChild (0).getChildWithName (Id::Threshold)[Id::value]), 0.25);
}

}
