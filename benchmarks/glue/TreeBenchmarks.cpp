#include "glue/device/EffectTypes.h"
#include "glue/device/FxTree.h"
#include "glue/sync/VantorValueTreeSynchronizer.h"
#include "tests/glue/support/DeviceTrees.h"

#include <benchmark/benchmark.h>

using namespace Vantor;

namespace
{

/** Two interfaces with full racks. */
juce::ValueTree makeLargeState()
{
    const auto root = Test::makeDeviceState ({ 7, 11 });

    for (const auto& device : root.getChild (0))
        for (const auto& input : device.getChildWithName ("hwin"))
            for (auto rack : input.getChildWithName ("FX"))
                for (int i = 0; i < 6; ++i)
                    rack.appendChild (FxTree::writeDefaultParameters (EffectType::modernEq, "fx" + juce::String (i)), nullptr);

    return root;
}

/** What a received whole tree costs: rules, keys and listeners for some thousand nodes. */
void adoptTree (benchmark::State& benchmark)
{
    const auto state = makeLargeState();
    VantorValueTreeSynchronizer synchroniser ({}, nullptr);

    for (auto _ : benchmark)
        synchroniser.setRootTree (state.createCopy());
}

/** A fader that is moved, with a transmitter that drops the messages. */
void changeLevel (benchmark::State& benchmark)
{
    Transmitter transmitter;
    const Transmitter::ScopedHold hold (&transmitter);
    const VantorValueTreeSynchronizer synchroniser (makeLargeState(), &transmitter);
    auto channel = synchroniser.getRootTree().getChild (0).getChild (0).getChildWithName ("mixers").getChild (0).getChild (0).getChild (0);
    int level = 0;

    for (auto _ : benchmark)
        channel.setProperty ("volume", static_cast<double> (++level), nullptr);
}

BENCHMARK (adoptTree)->Unit (benchmark::kMillisecond);
BENCHMARK (changeLevel);

}
