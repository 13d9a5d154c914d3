/*
 * Checks the rules for mixers, inputs and outputs, mostly from tables. A row names a model, the
 * changes to make in order and the values expected afterwards, and check plays it against a fresh
 * InterfaceState. Two further tests look at what the tables cannot show: which messages go to the
 * interface, and whether joined channels settle on volumes that are not finite.
 */
#include "tests/glue/rules/InterfaceState.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Vantor;
using namespace Vantor::Test;

namespace
{

// A setting by its path, with slashes between nodes and a dot before the property, and the value
// to write or to expect there.
struct Property
{
    const char* name;
    juce::var value;
};

// The changes are made in the order given, and the expected values are compared once after the
// last of them. The name only serves to identify the row in a failure.
struct Row
{
    const char* name;
    int model;
    std::vector<Property> changes;
    std::vector<Property> expected;
};

// Pan runs from 0.0 on one side to 1.0 on the other, with 0.5 in the middle. Joining channels 2
// and 3 therefore gives 0.0 and 1.0, whichever of them was changed, and splitting a pair puts both
// at 0.5. On pellin a volume of -0.5 ends as -1.0 while a pan of 0.3 is left alone; plx4r keeps
// the -0.5, leaves a joined channel at pan 0.5 and carries a solo into the other mixer.
const Row mixerRows[] = {
    { "joined channels: leader's values, one on each side, everywhere",
      InterfaceModel::pellin,
      { { "mixers/mixer0/channels/channel2.volume", -6.0 }, { "mixers/mixer0/channels/channel2.isStereo", true } },
      { { "mixers/mixer0/channels/channel3.isStereo", true },
        { "mixers/mixer0/channels/channel3.volume", -6.0 },
        { "mixers/mixer0/channels/channel2.pan", 0.0 },
        { "mixers/mixer0/channels/channel3.pan", 1.0 },
        { "mixers/mixer1/channels/channel2.isStereo", true },
        { "mixers/mixer1/channels/channel3.isStereo", true },
        { "hwin/hwin2/FX.isStereo", true },
        { "hwin/hwin2.group", true },
        { "hwin/hwin3.group", true } } },
    { "joined by the odd channel",
      InterfaceModel::pellin,
      { { "mixers/mixer0/channels/channel3.isStereo", true } },
      { { "mixers/mixer0/channels/channel2.pan", 0.0 }, { "mixers/mixer0/channels/channel3.pan", 1.0 } } },
    { "split channels stand in the middle",
      InterfaceModel::pellin,
      { { "mixers/mixer0/channels/channel0.isStereo", true }, { "mixers/mixer0/channels/channel0.isStereo", false } },
      { { "mixers/mixer0/channels/channel0.pan", 0.5 },
        { "mixers/mixer0/channels/channel1.pan", 0.5 },
        { "hwin/hwin0.group", false } } },
    { "line inputs are not grouped",
      InterfaceModel::pellin,
      { { "hwin/hwin1.analogRefLevel", 3 }, { "mixers/mixer0/channels/channel0.isStereo", true } },
      { { "hwin/hwin0.group", false }, { "hwin/hwin0/FX.isStereo", true } } },
    { "mono channels go alone",
      InterfaceModel::pellin,
      { { "mixers/mixer0/channels/channel0.mute", true } },
      { { "mixers/mixer0/channels/channel1.mute", false } } },
    { "levels are whole units",
      InterfaceModel::pellin,
      { { "mixers/mixer0/channels/channel0.volume", -0.5 }, { "mixers/mixer0/channels/channel0.pan", 0.3 } },
      { { "mixers/mixer0/channels/channel0.volume", -1.0 }, { "mixers/mixer0/channels/channel0.pan", 0.3 } } },
    { "one model solos in all mixers, and pans in the middle",
      InterfaceModel::plx4r,
      { { "mixers/mixer0/channels/channel0.solo", true },
        { "mixers/mixer0/channels/channel2.isStereo", true },
        { "mixers/mixer0/channels/channel3.volume", -0.5 } },
      { { "mixers/mixer1/channels/channel0.solo", true },
        { "mixers/mixer0/channels/channel1.solo", false },
        { "mixers/mixer0/channels/channel3.pan", 0.5 },
        { "mixers/mixer0/channels/channel2.volume", -0.5 } } },
};

// The optical format starts at 1. A valid S/PDIF signal turns it to 0, keeps the 1 in
// prevADATSMUXChoice and leaves hwin3 as the last available input of those checked. If the format
// went from 2 to 0 and a valid signal is not S/PDIF, the 2 returns. In the same way a plug in the
// second socket sets analogRefLevel to 4 and stores the 2 in prevXLRInputType, so pulling it can
// restore the 2. Ending the group of inputs 0 and 1 must not touch that of 2 and 3.
const Row inputRows[] = {
    { "S/PDIF detected while the format is ADAT",
      InterfaceModel::corvaneDesktop,
      { { "hwin.opticalInIsSPDIF", true }, { "hwin.opticalInIsValid", true } },
      { { "hwin.opticalFormat", 0 },
        { "hwin.prevADATSMUXChoice", 1 },
        { "hwin/hwin3.isAvailable", true },
        { "hwin/hwin4.isAvailable", false },
        { "hwin/hwin9.isAvailable", false } } },
    { "back to the format before S/PDIF",
      InterfaceModel::corvaneDesktop,
      { { "hwin.opticalFormat", 2 }, { "hwin.opticalFormat", 0 }, { "hwin.opticalInIsValid", true } },
      { { "hwin.opticalFormat", 2 }, { "hwin/hwin5.isAvailable", true }, { "hwin/hwin6.isAvailable", false } } },
    { "without a signal the format stays",
      InterfaceModel::corvaneDesktop,
      { { "hwin.opticalInIsSPDIF", true } },
      { { "hwin.opticalFormat", 1 } } },
    { "a plug in the second socket",
      InterfaceModel::corvaneDesktop,
      { { "hwin/hwin0.analogRefLevel", 2 }, { "hwin/hwin0.XLRPluggedIn", false }, { "hwin/hwin0.TRSPluggedIn", true } },
      { { "hwin/hwin0.analogRefLevel", 4 }, { "hwin/hwin0.prevXLRInputType", 2 } } },
    { "the plug pulled again",
      InterfaceModel::corvaneDesktop,
      { { "hwin/hwin0.analogRefLevel", 2 },
        { "hwin/hwin0.XLRPluggedIn", false },
        { "hwin/hwin0.FrontTRSPluggedIn", true },
        { "hwin/hwin0.FrontTRSPluggedIn", false } },
      { { "hwin/hwin0.analogRefLevel", 2 } } },
    { "a new kind of input ends the group",
      InterfaceModel::dalV2,
      { { "hwin/hwin3.group", true },
        { "hwin/hwin0.group", true },
        { "hwin/hwin0/micSettings.phantom", true },
        { "hwin/hwin0.analogRefLevel", 4 } },
      { { "hwin/hwin0.group", false },
        { "hwin/hwin1.group", false },
        { "hwin/hwin2.group", true },
        { "hwin/hwin0/micSettings.phantom", false } } },
};

// A source is a multiple of this number for its kind plus the channel within the kind, so 4 *
// firstSource + 3 is channel 3 of kind 4. That product is 2 to the power of 30 and still fits an
// int.
constexpr int firstSource = 268435456; // channel 0 of kind 1

// Outputs 2 and 3 play neighbouring channels that begin at an even one: channel 5 at the even
// output gives 4 and 5, and channel 7 at the odd output gives 6 and 7. Kind 4 has a single
// channel, so asking for its channel 3 gives channel 0 at both outputs. Choosing a format can also
// reroute outputs, reduce the active speaker sets from 7 to 3 and end a mute, depending on the
// model and the format.
const Row outputRows[] = {
    { "a pair of outputs plays a pair of channels",
      InterfaceModel::tamsel,
      { { "hwout/hwout2.routeSource", firstSource + 5 } },
      { { "hwout/hwout2.routeSource", 268435460 }, { "hwout/hwout3.routeSource", 268435461 } } },
    { "routed from its odd output",
      InterfaceModel::tamsel,
      { { "hwout/hwout3.routeSource", firstSource + 7 } },
      { { "hwout/hwout2.routeSource", firstSource + 6 }, { "hwout/hwout3.routeSource", firstSource + 7 } } },
    { "no source for both",
      InterfaceModel::tamsel,
      { { "hwout/hwout3.routeSource", firstSource + 7 }, { "hwout/hwout3.routeSource", 0 } },
      { { "hwout/hwout2.routeSource", 0 } } },
    { "the last kind has one channel",
      InterfaceModel::tamsel,
      { { "hwout/hwout2.routeSource", 4 * firstSource + 3 } },
      { { "hwout/hwout2.routeSource", 4 * firstSource }, { "hwout/hwout3.routeSource", 4 * firstSource } } },
    { "surround",
      InterfaceModel::tamsel,
      { { "hwout/hwout0.mute", true }, { "hwout/hwout0.mainOutputFormat", 6 } },
      { { "hwout/hwout2.routeSource", firstSource },
        { "hwout/hwout3.routeSource", firstSource + 1 },
        { "hwout/hwout4.routeSource", firstSource + 2 },
        { "hwout/hwout0.activeSpeakerSet", 1 },
        { "hwout/hwout0.mute", false } } },
    { "several sets of speakers",
      InterfaceModel::tamsel,
      { { "hwout/hwout0.activeSpeakerSet", 7 }, { "hwout/hwout0.mainOutputFormat", 65536 } },
      { { "hwout/hwout4.routeSource", firstSource }, { "hwout/hwout0.activeSpeakerSet", 3 } } },
    { "fixed output",
      InterfaceModel::skarn,
      { { "hwout/hwout0.mute", true }, { "hwout/hwout0.mainOutputFormat", 0 } },
      { { "hwout/hwout0.mute", false } } },
    { "any other format keeps the mute",
      InterfaceModel::pellin3,
      { { "hwout/hwout0.mute", true }, { "hwout/hwout0.mainOutputFormat", 1 } },
      { { "hwout/hwout0.mute", true } } },
};

// Taking the table by reference to an array lets the compiler work out the number of rows, so a
// new row needs no other change.
template <size_t numRows>
void check (const Row (&rows)[numRows])
{
    for (const auto& row : rows)
    {
        // A new state per row keeps rows independent of each other and of their order.
        const InterfaceState state (row.model);

        for (const auto& change : row.changes)
            state.set (change.name, change.value);

        // Values are compared as text, where true and 1 both read "1". A mismatch is reported with
        // the row's name and path, and the remaining checks still run.
        for (const auto& property : row.expected)
            EXPECT_EQ (state.get (property.name).toString(), property.value.toString()) << row.name << ": " << property.name;
    }
}

TEST (Rules, keepMixersConsistent) { check (mixerRows); }
TEST (Rules, keepInputsConsistent) { check (inputRows); }
TEST (Rules, keepOutputsConsistent) { check (outputRows); }

// The expected text holds the complete output in order, with a line break between messages, so an
// additional message fails the test just as a missing one does. Joining channels on pellin changes
// many nodes but sends one message, while skarn is also told that the mute has ended.
TEST (Rules, sendOnlyWhatTheInterfaceDoesNotDoItself)
{
    const struct
    {
        int model;
        Property change;
        const char* messages;
    } rows[] = {
        { InterfaceModel::pellin,
          { "mixers/mixer0/channels/channel2.isStereo", true },
          "setProperty /dev/dev0/mixers/mixer0/channels/channel2/isStereo bool 1" },
        { InterfaceModel::tamsel, { "hwout/hwout0.mainOutputFormat", 0 }, "setProperty /dev/dev0/hwout/hwout0/mainOutputFormat int 0" },
        { InterfaceModel::skarn,
          { "hwout/hwout0.mainOutputFormat", 0 },
          "setProperty /dev/dev0/hwout/hwout0/mainOutputFormat int 0\n"
          "setProperty /dev/dev0/hwout/hwout0/mute bool 0" },
    };

    for (const auto& row : rows)
    {
        InterfaceState state (row.model);
        // There must be a mute for the format to end. Its own message is taken away before the
        // change under test.
        state.set ("hwout/hwout0.mute", true);
        state.transmitter.takeMessages();
        state.set (row.change.name, row.change.value);
        EXPECT_EQ (state.transmitter.takeMessages(), row.messages);
    }
}

TEST (Rules, comeToRestWithAnyVolume)
{
    for (const auto model : { InterfaceModel::pellin, InterfaceModel::plx4r })
    {
        const InterfaceState state (model);
        // The channels are joined first, so that a volume set at the odd one has to appear at the
        // even one.
        state.set ("mixers/mixer0/channels/channel0.isStereo", true);

        // The last volume shows that the pair also finds its way back from NaN to a plain number.
        // It is a whole number, so the rounding on pellin leaves it as it is.
        for (const auto volume : { -std::numeric_limits<double>::infinity(), std::numeric_limits<double>::quiet_NaN(), -3.0 })
        {
            state.set ("mixers/mixer0/channels/channel1.volume", volume);
            // NaN is unequal to itself, but its text can be compared.
            EXPECT_EQ (state.get ("mixers/mixer0/channels/channel0.volume").toString(), juce::var (volume).toString());
        }
    }
}

}
