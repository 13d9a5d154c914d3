#include "tests/host/link/LinkedInstance.h"

#include <gtest/gtest.h>

#include <functional>
#include <utility>

namespace Vantor::Mirel::Test
{

namespace
{

constexpr ChannelReference first { 0, false }, third { 2, false };

struct Step
{
    const char* name;
    std::function<void (LinkedInstance&, const DeviceState&)> prepare, event;
    const char* states; // the states that the machine goes through
};

using Instance = LinkedInstance;
using State = DeviceState;

void unlinked (Instance&, const State&) {}

void linked (Instance& instance, const State&)
{
    instance.machine.linkChannel (third);
    instance.answer (false);
}

void asking (Instance& instance, const State&) { instance.machine.linkChannel (third); }

void anotherDevice (Instance& instance, const State& state) { instance.machine.deviceChanged (state.getDevices().getChild (1)); }
void sameDevice (Instance& instance, const State& state) { instance.machine.deviceChanged (state.getDevices().getChild (0)); }
void unsupportedDevice (Instance& instance, const State& state) { instance.machine.deviceChanged (state.getDevices().getChild (2)); }
void deviceGone (Instance& instance, const State&) { instance.machine.deviceChanged ({}); }
void recallUnlinked (Instance& instance, const State&) { instance.machine.recall (Instance::makeState ("a", 0)); }
void recallLinked (Instance& instance, const State&) { instance.machine.recall (Instance::makeState ("a", 1)); }
void recallSomethingElse (Instance& instance, const State&) { instance.machine.recall (juce::ValueTree ("else")); }
void linkFirst (Instance& instance, const State&) { instance.machine.linkChannel (first); }
void linkThird (Instance& instance, const State&) { instance.machine.linkChannel (third); }
void unlink (Instance& instance, const State&) { instance.machine.unlinkChannel(); }

// 1 recalling, 2 changing the link, 3 changing the device; idle: 4 without device, 5 not linked, 6 linked
const Step steps[] = {
    { "another device when unlinked", unlinked, anotherDevice, "35" },
    { "same device when unlinked", unlinked, sameDevice, "" },
    { "device gone when unlinked", unlinked, deviceGone, "35" },
    { "unlinked project when unlinked", unlinked, recallUnlinked, "15" },
    { "linked project when unlinked", unlinked, recallLinked, "152" },
    { "foreign state when unlinked", unlinked, recallSomethingElse, "" },
    { "link when unlinked", unlinked, linkThird, "2" },
    { "unlink when unlinked", unlinked, unlink, "" },

    { "another device when linked", linked, anotherDevice, "352" },
    { "same device when linked", linked, sameDevice, "" },
    { "device gone when linked", linked, deviceGone, "3526" },
    { "unsupported device when linked", linked, unsupportedDevice, "3525" },
    { "unlinked project when linked", linked, recallUnlinked, "16" },
    { "linked project when linked", linked, recallLinked, "16" },
    { "link when linked", linked, linkFirst, "2" },
    { "same link when linked", linked, linkThird, "2" },
    { "unlink when linked", linked, unlink, "25" },

    { "another device when asking", asking, anotherDevice, "5352" },
    { "same device when asking", asking, sameDevice, "" },
    { "device gone when asking", asking, deviceGone, "53526" },
    { "unlinked project when asking", asking, recallUnlinked, "515" },
    { "linked project when asking", asking, recallLinked, "5152" },
    { "link when asking", asking, linkFirst, "52" },
    { "same link when asking", asking, linkThird, "" },
    { "unlink when asking", asking, unlink, "" },
};

}

TEST (LinkStates, followFromEachRequest)
{
    for (const auto& step : steps)
    {
        const DeviceState state ({ InterfaceModel::corvaneDesktop, InterfaceModel::corvaneDesktop, InterfaceModel::tamsel });
        LinkedInstance instance (state);
        instance.openWindow();
        step.prepare (instance, state);
        instance.states.clear();
        step.event (instance, state);
        EXPECT_EQ (instance.states, juce::String (step.states)) << step.name;
    }
}

TEST (LinkWithoutDevice, waitsForOne)
{
    const DeviceState nothing ({});
    LinkedInstance instance (nothing);
    instance.openWindow();

    const std::pair<void (*) (LinkedInstance&, const DeviceState&), const char*> steps[] = {
        { deviceGone, "34" }, { linkThird, "" }, { unlink, "" }, { recallUnlinked, "14" }, { recallLinked, "14" }
    };

    for (const auto& [event, states] : steps)
    {
        instance.states.clear();
        event (instance, nothing);
        EXPECT_EQ (instance.states, juce::String (states));
    }

    EXPECT_EQ (static_cast<int> (instance.machine.getStateToStore()[Id::linkedFxChannel]), 1);
}

}
