#include "platform/Process.h"
#include "tests/host/link/LinkedInstance.h"

#include <gtest/gtest.h>

namespace Vantor::Mirel::Test
{

/** An instance knows from the path of the program that the control application has loaded it. */
TEST (InsideControlApplication, isTriedInAProgramOfThatName)
{
    const auto folder = juce::File::createTempFile ("Vantor Kestrel 2");
    const auto program = folder.getChildFile ("Vantor Kestrel 2");
    ASSERT_TRUE (folder.createDirectory());
    ASSERT_TRUE (juce::File (Platform::hostPath()).copyFileTo (program) && program.setExecutePermission (true));

    juce::ChildProcess process;
    const auto* const filter = "--gtest_filter=*servesTheMixerChannelOfItsNumber:*followsTheWidthOfItsMixerChannel";
    ASSERT_TRUE (process.start (juce::StringArray { program.getFullPathName(), filter }));
    const auto output = process.readAllProcessOutput();
    EXPECT_EQ (process.getExitCode(), 0u) << output;
    EXPECT_TRUE (output.contains ("[       OK ]")) << output;
    folder.deleteRecursively();
}

TEST (InsideControlApplication, servesTheMixerChannelOfItsNumber)
{
    if (! LinkedInstance().processor.isInControlApplication)
        GTEST_SKIP() << "runs in the program that the other test starts";

    const DeviceState state { { InterfaceModel::corvaneDesktop, InterfaceModel::corvaneDesktop } };
    const auto mixer = state.getDevices().getChild (0).getChildWithName (Id::mixers).getChildWithName (Id::mixer0);
    mixer.getChildWithName (Id::channels).getChild (2).setProperty (Id::isStereo, true, nullptr);
    std::vector<std::unique_ptr<LinkedInstance>> instances;

    auto controlApplication = state.root.getChildWithName (Id::Apps).getOrCreateChildWithName (Id::VantorKestrel2, nullptr);
    controlApplication.setProperty (Id::selectedDevice, "dev0", nullptr);

    for (const auto linkValue : { 1, 2, -3, 4 })
    {
        const auto input = static_cast<int> (instances.size());
        fill (state.getRack (input), "hardware");
        instances.push_back (std::make_unique<LinkedInstance> (state));
        auto& instance = *instances.back();
        instance.openWindow();
        EXPECT_EQ (instance.getLinkValue(), linkValue);
        EXPECT_FALSE (instance.isAsked());
        EXPECT_EQ (instance.getRack(), state.getRack (input));
        EXPECT_EQ (instance.getEffects(), "hardware");
        EXPECT_EQ (instance.loader.loaded.size(), 1u);
    }

    // It has nothing to ask when the interface comes back, either.
    const auto device = state.getDevices().getChild (0);
    state.getDevices().removeChild (device, nullptr);
    EXPECT_EQ (instances[0]->getEffects(), "hardware");
    state.getDevices().addChild (device, 0, nullptr);
    deliverMessages();
    EXPECT_EQ (instances[0]->getRack(), state.getRack (0));

    controlApplication.setProperty (Id::selectedDevice, "dev1", nullptr);
    EXPECT_EQ (instances[0]->getRack(), state.getRack (0, 1));
}

}
