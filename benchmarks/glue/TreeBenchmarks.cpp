/*
 * Times two jobs of the synchroniser on a large state: adopting a whole tree and passing on one
 * parameter change. makeLargeState builds that state before the timing, with the number of
 * plug-ins as the benchmark's argument. The rest of the tree stays the same, so the runs show how
 * the cost grows with the plug-ins.
 */
#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/sync/VantorValueTreeSynchronizer.h"
#include "tests/glue/support/DeviceTrees.h"

#include <benchmark/benchmark.h>

using namespace Vantor;

namespace
{

void fillRacks (const juce::ValueTree& effectChannel, int numEffects)
{
    // The loop copies handles, not nodes, so the effects are appended to the racks of the tree
    // that was passed in.
    for (auto rack : effectChannel)
        for (int i = 0; i < numEffects; ++i)
            rack.appendChild (FxTree::writeDefaultParameters (EffectType::modernEq, "fx" + juce::String (i)), nullptr);
}

/** Two interfaces with full racks, and a DAW with some plug-ins. */
juce::ValueTree makeLargeState (int64_t numPlugIns)
{
    const auto root = Test::makeDeviceState ({ 7, 11 });

    for (const auto& device : root.getChild (0))
        for (const auto& input : device.getChildWithName ("hwin"))
            fillRacks (input.getChildWithName ("FX"), 6);

    auto workstation = root.getChildWithName ("Apps").getOrCreateChildWithName ("workstation", nullptr);

    for (int64_t i = 0; i < numPlugIns; ++i)
    {
        // Made anew for each plug-in, because a node can have just one parent.
        const auto effectChannel = FxChannelTree::createDefault();
        fillRacks (effectChannel, 2);
        workstation.appendChild ({ "plug-in-" + juce::String (i), {}, { effectChannel } }, nullptr);
    }

    return root;
}

/** Measures the adoption of a received tree: rules, keys and listeners for a few thousand nodes. */
void adoptTree (benchmark::State& benchmark)
{
    const auto state = makeLargeState (benchmark.range (0));
    VantorValueTreeSynchronizer synchroniser ({}, nullptr);

    // Adopts a deep copy, so each round starts from nodes that have no listeners or keys from the
    // round before. The copying is part of the measured time.
    for (auto _ : benchmark)
        synchroniser.setRootTree (state.createCopy());
}

/** Measures a change of an effect's parameter, with a transmitter that drops the messages. */
void changeParameter (benchmark::State& benchmark)
{
    Transmitter transmitter;
    // Declared between transmitter and synchroniser on purpose: locals are destroyed in reverse,
    // so the synchroniser goes first and the transmitter it points to goes last.
    const Transmitter::ScopedHold hold (&transmitter);
    const VantorValueTreeSynchronizer synchroniser (makeLargeState (benchmark.range (0)), &transmitter);
    const auto input = synchroniser.getRootTree().getChild (0).getChild (0).getChildWithName ("hwin").getChild (0);
    // Walks down from the first input's effects to the first rack, its first effect and that
    // effect's first parameter. The path relies on fillRacks having put an effect there.
    auto parameter = input.getChildWithName ("FX").getChild (0).getChild (0).getChildWithName ("parameters").getChild (0);
    int value = 0;

    for (auto _ : benchmark)
        parameter.setProperty ("value", static_cast<double> (++value), nullptr);
}

BENCHMARK (adoptTree)->ArgName ("plug-ins")->Arg (0)->Arg (100)->Unit (benchmark::kMillisecond);
BENCHMARK (changeParameter)->ArgName ("plug-ins")->Arg (0)->Arg (100);

}
