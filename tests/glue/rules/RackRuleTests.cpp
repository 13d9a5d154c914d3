/*
 * Checks the rules of effect racks: bypass, the A and B sets of slots, link counts and stereo
 * pairs. The tests fill racks through addSlots, change one property and then look at two results,
 * the tree itself and the messages the transmitter collected. Taking the messages also empties the
 * transmitter, so a test does that after its setup to see only what the next change sends. Some
 * rules finish their work through the message queue, which has to be run before their results can
 * be seen.
 */
#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "tests/glue/rules/InterfaceState.h"
#include "tests/support/MessagePump.h"

#include <gtest/gtest.h>

using namespace Vantor;
using Vantor::Test::InterfaceState;

namespace
{

// Appends slots with default parameters to the rack at this path. Names continue from the present
// number of children, so a rack that holds fx0 gets fx1 next.
void addSlots (const InterfaceState& state, const juce::String& rack, std::initializer_list<int> effectTypes)
{
    auto node = state.find (rack);

    for (const auto type : effectTypes)
        node.appendChild (FxTree::writeDefaultParameters (type, "fx" + juce::String (node.getNumChildren())), nullptr);

    Vantor::Test::deliverMessages(); // rules of slots that come from inside a rule begin then
}

// Gives the types as numbers in slot order, for example "2 4" for an equaliser followed by a
// compressor, and an empty string for an empty rack.
juce::String listEffects (const juce::ValueTree& rack)
{
    juce::StringArray types;

    for (const auto& slot : rack)
        types.add (slot["pluginType"].toString());

    return types.joinIntoString (" ");
}

TEST (RackRules, printRackAndItsFirstSlotShareTheBypass)
{
    InterfaceState state (InterfaceModel::skarn);
    addSlots (state, "hwin/hwin0/FX/printFx", { EffectType::modernEq, EffectType::opticalCompressor });
    state.transmitter.takeMessages();

    for (const auto isBypassed : { true, false })
    {
        // One change at the second slot reaches the rack, the first slot and the slot's own Bypass
        // parameter, yet a single message goes out. The parameter holds the same state as 1.0 or
        // 0.0.
        state.set ("hwin/hwin0/FX/printFx/fx1.bypassed", isBypassed);
        EXPECT_EQ (state.transmitter.takeMessages(),
                   "setProperty /dev/dev0/hwin/hwin0/FX/printFx/fx1/bypassed bool " + juce::String (isBypassed ? "1" : "0"));
        EXPECT_EQ (state.get ("hwin/hwin0/FX/printFx.bypassed"), juce::var (isBypassed));
        EXPECT_EQ (state.get ("hwin/hwin0/FX/printFx/fx0.bypassed"), juce::var (isBypassed));
        EXPECT_EQ (state.get ("hwin/hwin0/FX/printFx/fx1/parameters/Bypass.value"), juce::var (isBypassed ? 1.0 : 0.0));
    }

    // It works from the parameter upwards too.
    state.set ("hwin/hwin0/FX/printFx/fx0/parameters/Bypass.value", 1.0);
    EXPECT_EQ (state.get ("hwin/hwin0/FX/printFx.bypassed"), juce::var (true));
}

TEST (RackRules, theFirstEffectEndsTheBypassOfItsRack)
{
    InterfaceState state (InterfaceModel::corvaneDesktop);
    state.set ("hwin/hwin0/FX/monitorFx.bypassed", true);
    state.transmitter.takeMessages();

    addSlots (state, "hwin/hwin0/FX/monitorFx", { EffectType::none });
    // The end of the bypass is sent to the interface as well as written to the tree.
    EXPECT_TRUE (state.transmitter.takeMessages().contains ("setProperty /dev/dev0/hwin/hwin0/FX/monitorFx/bypassed bool 0"));

    // The rack already holds a slot now, so another one leaves the bypass alone.
    state.set ("hwin/hwin0/FX/monitorFx.bypassed", true);
    addSlots (state, "hwin/hwin0/FX/monitorFx", { EffectType::none });
    EXPECT_EQ (state.get ("hwin/hwin0/FX/monitorFx.bypassed"), juce::var (true));
}

TEST (RackRules, aAndBExchangeTheSlots)
{
    InterfaceState state (InterfaceModel::corvaneDesktop);
    // This handle refers to the node itself and stays valid, because the exchange swaps the slots
    // inside the rack and not the rack.
    const auto rack = state.find ("hwin/hwin0/FX/printFx");
    addSlots (state, "hwin/hwin0/FX/printFx", { EffectType::modernEq });

    // The other set was empty until now, and the slots in use stay as its starting point. What is
    // added next belongs to that set alone.
    state.set ("hwin/hwin0/FX/printFx.ABStateIsA", false);
    EXPECT_EQ (listEffects (rack), "2");
    addSlots (state, "hwin/hwin0/FX/printFx", { EffectType::modernCompressor });

    state.set ("hwin/hwin0/FX/printFx.ABStateIsA", true);
    EXPECT_EQ (listEffects (rack), "2");
    state.set ("hwin/hwin0/FX/printFx.ABStateIsA", false);
    EXPECT_EQ (listEffects (rack), "2 4");
    // The set that is not in use waits in printABState.
    EXPECT_EQ (listEffects (state.find ("hwin/hwin0/FX/printABState")), "2");

    // The interface exchanges them too, which ends a bypass there.
    state.set ("hwin/hwin0/FX/printFx.bypassed", true);
    state.transmitter.takeMessages();
    // The bypass did not change in the tree, but it is sent again after the exchange so that the
    // interface takes it up once more.
    state.set ("hwin/hwin0/FX/printFx.ABStateIsA", true);
    EXPECT_EQ (state.transmitter.takeMessages(),
               "setProperty /dev/dev0/hwin/hwin0/FX/printFx/ABStateIsA bool 1\n"
               "setProperty /dev/dev0/hwin/hwin0/FX/printFx/bypassed bool 1");
    EXPECT_EQ (state.get ("hwin/hwin0/FX/printFx.bypassed"), juce::var (true));
}

TEST (RackRules, inputsCountTheirLinks)
{
    const InterfaceState state (InterfaceModel::skarn);
    auto apps = state.find ("/Apps");
    apps.appendChild (juce::ValueTree ("App"), nullptr);

    // The size of a link is the input's number counted from 1, and a negative one also takes the
    // next input. Both -3 links count at hwin2 and hwin3, while 3 counts at hwin2 alone, which
    // makes 3 and 2. Zero links nothing, and the smallest int, which has no positive counterpart,
    // adds to neither count.
    for (const auto link : { -3, -3, 3, 0, std::numeric_limits<int>::min() })
    {
        const auto type = "plugIn" + juce::String (apps.getChild (0).getNumChildren());
        // The plug-in starts unlinked and is linked after it has joined the tree, so the rules
        // meet the link as a property change.
        juce::ValueTree plugIn (type, { { "linkedFxChannel", 0 }, { "selectedDevice", "dev0" } });
        apps.getChild (0).appendChild (plugIn, nullptr);
        plugIn.setProperty ("linkedFxChannel", link, nullptr);
    }

    EXPECT_EQ (state.get ("hwin/hwin2/FX.fxLinkCount"), juce::var (3));
    EXPECT_EQ (state.get ("hwin/hwin3/FX.fxLinkCount"), juce::var (2));
    EXPECT_EQ (state.get ("hwin/hwin2/FX.isStereo"), juce::var (false)) << "the last link is mono";

    // Removing the application takes its plug-ins along, so their links must be counted off
    // without a property change.
    apps.removeChild (0, nullptr);
    EXPECT_EQ (state.get ("hwin/hwin2/FX.fxLinkCount"), juce::var (0));
}

TEST (RackRules, aStereoPairIsLedByItsEvenInput)
{
    InterfaceState state (InterfaceModel::corvaneDesktop);
    const auto leader = state.find ("hwin/hwin0/FX/printFx"), follower = state.find ("hwin/hwin1/FX/printFx");
    addSlots (state, "hwin/hwin0/FX/printFx", { EffectType::modernEq, EffectType::opticalCompressor });
    addSlots (state, "hwin/hwin1/FX/printFx", { EffectType::channelStrip });
    state.set ("hwin/hwin0/FX/printFx.preset", "Warm");
    state.transmitter.takeMessages();

    state.set ("hwin/hwin0/FX.isStereo", true);
    // The partner's values change in the tree without messages of their own.
    EXPECT_EQ (state.transmitter.takeMessages(), "setProperty /dev/dev0/hwin/hwin0/FX/isStereo bool 1");
    EXPECT_EQ (follower["preset"].toString(), "Warm");
    // While the pair lasts, the odd input's rack has no slots; the leader's serve both.
    EXPECT_EQ (listEffects (follower), "");
    EXPECT_EQ (state.get ("mixers/mixer0/channels/channel0.isStereo"), juce::var (true));
    EXPECT_EQ (state.get ("hwin/hwin1/FX.inTransition"), juce::var (false));

    state.set ("hwin/hwin0/FX/monitorFx.inputTrim", 3.0);
    EXPECT_EQ (state.get ("hwin/hwin1/FX/monitorFx.inputTrim"), juce::var (3.0));

    state.set ("hwin/hwin0/FX.isStereo", false);
    // When the pair is split, the follower receives a full copy of the leader's rack, and from
    // then on changes stay on their own side.
    EXPECT_TRUE (follower.isEquivalentTo (leader));
    state.set ("hwin/hwin0/FX/monitorFx.inputTrim", 6.0);
    EXPECT_EQ (state.get ("hwin/hwin1/FX/monitorFx.inputTrim"), juce::var (3.0));
}

TEST (RackRules, aStereoPairForgetsTheStoredSlotsOfItsOddInput)
{
    const InterfaceState state (InterfaceModel::corvaneDesktop);
    const juce::String leader = "hwin/hwin0/FX/printFx", follower = "hwin/hwin1/FX/printFx";
    addSlots (state, leader, { EffectType::modernEq });
    addSlots (state, follower, { EffectType::channelStrip });
    // The channel strip now lies in the odd input's stored set, from where a later exchange could
    // bring it back.
    state.set (follower + ".ABStateIsA", false); // stores them

    for (const auto isStereo : { true, false })
    {
        // The leader exchanges its sets before joining and again before splitting. After the split
        // the odd input shows the leader's equaliser, not its own old channel strip.
        state.set (leader + ".ABStateIsA", ! isStereo);
        state.set ("hwin/hwin0/FX.isStereo", isStereo);
        EXPECT_EQ (listEffects (state.find (follower)), isStereo ? "" : "2");
    }
}

TEST (RackRules, fixedPrintRacksKeepTheirSlotsInStep)
{
    InterfaceState state (InterfaceModel::skarn);

    for (const juce::String rack : { "hwin/hwin0/FX/printFx", "hwin/hwin1/FX/printFx" })
    {
        // The racks are marked as fixed before they are filled and joined, and so the follower
        // keeps its slot and takes over the parameter values.
        state.set (rack + ".fixed", true);
        addSlots (state, rack, { EffectType::opticalCompressor });
    }

    state.set ("hwin/hwin0/FX/printFx/fx0/parameters/Gain.value", 0.75);
    state.transmitter.takeMessages();
    state.set ("hwin/hwin0/FX.isStereo", true);

    const auto isCopied = [&] { return state.get ("hwin/hwin1/FX/printFx/fx0/parameters/Gain.value") == juce::var (0.75); };
    // The copy arrives later through the message queue. Taking the messages before it is there
    // would miss the second one.
    ASSERT_TRUE (Vantor::Test::waitUntil (isCopied));
    EXPECT_EQ (state.transmitter.takeMessages(),
               "setProperty /dev/dev0/hwin/hwin0/FX/isStereo bool 1\n"
               "setProperty /dev/dev0/hwin/hwin1/FX/printFx/fx0/parameters/Gain/value double 0.75");
}

}
