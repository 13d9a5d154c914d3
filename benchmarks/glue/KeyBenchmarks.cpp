/*
 * Times the mapper that ties tree nodes to keys: first registering a whole tree, then looking up
 * one property's index. Both run on device trees of several sizes, built before the timing starts.
 */
#include "glue/tree/ValueTreePathMapperWithIndex.h"
#include "tests/glue/support/DeviceTrees.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

juce::ValueTree stateOf (int numDevices)
{
    // One entry of 8 for each device. The parentheses matter: braces would ask for a list of two
    // numbers.
    return Test::makeDeviceState (std::vector<int> (static_cast<size_t> (numDevices), 8));
}

void registerTree (benchmark::State& state)
{
    const auto tree = stateOf (static_cast<int> (state.range (0)));

    for (auto _ : state)
    {
        // A new mapper each round, so that no round finds the tree already registered; making and
        // destroying it counts too.
        ValueTreePathMapperWithIndex mapper ({});
        mapper.setRootAndGroup (tree);
    }
}

/** Measures the key lookup that each property change needs before its message can be built. */
void findKeyOfProperty (benchmark::State& state)
{
    const auto tree = stateOf (static_cast<int> (state.range (0)));
    ValueTreePathMapperWithIndex mapper ({});
    mapper.setRootAndGroup (tree);
    mapper.applyKeyTable ("/root", {});

    // Found once by its path, so the loop times just the index lookup. The first device is there
    // at each tree size, which keeps the runs comparable.
    const auto channel = mapper.descriptorForKey ("/dev/dev0/mixers/mixer0/channels/channel3").childTree;

    for (auto _ : state)
        benchmark::DoNotOptimize (mapper.confirmedIndex (channel, "volume"));
}

BENCHMARK (registerTree)->ArgName ("devices")->Arg (1)->Arg (16)->Unit (benchmark::kMillisecond);
BENCHMARK (findKeyOfProperty)->ArgName ("devices")->Arg (1)->Arg (4)->Arg (16);

}

}
