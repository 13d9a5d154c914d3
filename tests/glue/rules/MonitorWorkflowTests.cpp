/*
 * Checks the rules that keep the hwout nodes and the entries of the active monitor workflow in
 * step, in both directions. Each test writes one property of an InterfaceState and reads at once
 * what the rules have made of the others, with no message loop in between. On the corvaneImmersive
 * model an output has an entry to itself, while on the plx4r two neighbouring outputs share one.
 */
#include "tests/glue/rules/InterfaceState.h"

#include <gtest/gtest.h>

using namespace Vantor;
using Vantor::Test::InterfaceState;

namespace
{

// Paths start at the device. The last one is fixed to workflow0, which is active at the start, and
// does not follow a later switch.
const juce::String speaker = "monitorControl/speaker", workflows = speaker + "/monitorWorkflows", active = workflows + "/workflow0";

TEST (MonitorWorkflows, theLfeSpeakerIsASubwoofer)
{
    const InterfaceState state (InterfaceModel::corvaneImmersive);
    state.set (active + "/i_3.name", "LFE");
    // The name decides the role: entry 3 becomes both the LFE channel and the first subwoofer, and
    // output 3 changes its type accordingly.
    EXPECT_EQ (state.get (active + ".lfeChannelIndex"), juce::var (3));
    EXPECT_EQ (state.get (active + ".sub1ChannelIndex"), juce::var (3));
    EXPECT_EQ (state.get ("hwout/hwout3.monitorType"), juce::var (4));

    // There is only one: the former one loses its name.
    state.set (active + "/i_2.name", "LFE");
    EXPECT_EQ (state.get (active + "/i_3.name"), juce::var (""));
    EXPECT_EQ (state.get (active + ".lfeChannelIndex"), juce::var (2));

    state.set (active + "/i_2.trim", -3.0);
    EXPECT_EQ (state.get ("hwout/hwout2.trim"), juce::var (-3.0));
    // Without its name the entry loses the role: both indices go to -1, meaning none, and the
    // output's trim returns from -3.0 to 0.0.
    state.set (active + "/i_2.name", "");
    EXPECT_EQ (state.get (active + ".lfeChannelIndex"), juce::var (-1));
    EXPECT_EQ (state.get (active + ".sub1ChannelIndex"), juce::var (-1));
    EXPECT_EQ (state.get ("hwout/hwout2.trim"), juce::var (0.0));
    EXPECT_EQ (state.get ("hwout/hwout2.monitorType"), juce::var (0));
}

TEST (MonitorWorkflows, anOutputRemembersThatItWasASubwoofer)
{
    const InterfaceState state (InterfaceModel::corvaneImmersive);
    state.set (active + ".sub2ChannelIndex", 1);
    EXPECT_EQ (state.get ("hwout/hwout1.monitorType"), juce::var (5));
    state.set ("hwout/hwout1.monitorType", 3);
    EXPECT_EQ (state.get (active + ".sub2ChannelIndex"), juce::var (-1));
    // Writing 0 brings the former role back instead of staying 0: the type goes from 5 to 3, and
    // then to 5 again.
    state.set ("hwout/hwout1.monitorType", 0);
    EXPECT_EQ (state.get (active + ".sub2ChannelIndex"), juce::var (1));
    EXPECT_EQ (state.get ("hwout/hwout1.monitorType"), juce::var (5));
}

TEST (MonitorWorkflows, immersiveOutputsFollowTheActiveWorkflow)
{
    const InterfaceState state (InterfaceModel::corvaneImmersive);
    state.set ("hwout/hwout0.trim", -6.0);
    EXPECT_EQ (state.get (active + "/i_0.trim"), juce::var (-6.0));

    state.set (speaker + ".activeMonitorWorkflow", 1);
    // The trim of -6.0 stays with the first workflow; the output takes the second one's value.
    EXPECT_EQ (state.get ("hwout/hwout0.trim"), juce::var (0.0));

    // The active workflow moves from place 1 to place 0, and the index has to go with it.
    state.find (workflows).moveChild (1, 0, nullptr);
    EXPECT_EQ (state.get (speaker + ".activeMonitorWorkflow"), juce::var (0)) << "another workflow became active";

    // Writing the name makes index 1 active. The workflow that used to be first stands there now,
    // so its trim of -6.0 returns to the output.
    state.set (workflows + "/workflow1.name", "Renamed");
    EXPECT_EQ (state.get (speaker + ".activeMonitorWorkflow"), juce::var (1));
    EXPECT_EQ (state.get ("hwout/hwout0.trim"), juce::var (-6.0));
}

TEST (MonitorWorkflows, pairsOfOutputsShareAnEntry)
{
    const InterfaceState state (InterfaceModel::plx4r);
    // Outputs 2 and 3 belong to entry 1, half their number rounded down, so the entry and the
    // partner both take the source.
    state.set ("hwout/hwout2.routeSource", 7);
    EXPECT_EQ (state.get ("hwout/hwout3.routeSource"), juce::var (7));
    EXPECT_EQ (state.get (active + "/i_1.routeSource"), juce::var (7));

    // An output's reference level selects the property that receives its trim. Only output 1 is
    // changed, so the left trim goes to trim_plus4 and the right one to trim_minus10.
    state.set ("hwout/hwout1.analogRefLevel", 3);
    state.set (active + "/i_0.trimLeft", -1.0);
    state.set (active + "/i_0.trimRight", -2.0);
    EXPECT_EQ (state.get ("hwout/hwout0.trim_plus4"), juce::var (-1.0));
    EXPECT_EQ (state.get ("hwout/hwout1.trim_minus10"), juce::var (-2.0));

    state.set (speaker + ".activeSpeakerSet", 2);
    // The workflow keeps its own copy of the speaker set, which is why the switch below leads to
    // the other workflow's 0.
    EXPECT_EQ (state.get (active + ".activeSpeakerSet"), juce::var (2));
    state.set ("hwout/hwout4.routeSource", 9); // headphones

    state.set (speaker + ".activeMonitorWorkflow", 1);
    EXPECT_EQ (state.get ("hwout/hwout3.routeSource"), juce::var (7)) << "only the left output is written";
    EXPECT_EQ (state.get ("hwout/hwout2.routeSource"), juce::var (0));
    EXPECT_EQ (state.get ("hwout/hwout0.trim_plus4"), juce::var (0.0));
    EXPECT_EQ (state.get ("hwout/hwout1.trim_minus10"), juce::var (0.0));
    // This output belongs to no entry of the workflow, so the switch leaves its source alone.
    EXPECT_EQ (state.get ("hwout/hwout4.routeSource"), juce::var (9));
    EXPECT_EQ (state.get (speaker + ".activeSpeakerSet"), juce::var (0));
}

}
