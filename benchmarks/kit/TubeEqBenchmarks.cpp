#include "benchmarks/Noise.h"
#include "kit/vintage/Kln4EqChannel.h"
#include "kit/vintage/Rtv2cEqChannel.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

/** Noise at -18 dBFS through a tube equaliser with every knob at 5; the time is that of one stereo block. */
template <typename Channel>
void equalise (benchmark::State& state)
{
    const auto blockSize = static_cast<int> (state.range (0));
    const auto noise = makeNoise (blockSize);
    juce::AudioBuffer<float> audio (2, blockSize);

    Channel equaliser;

    for (unsigned control = 0; control < equaliser.getNumFilterControls(); ++control)
        equaliser.setControl (control, 0.5f);

    equaliser.setSampleRate (48000.0f);

    for (auto _ : state)
    {
        audio.makeCopyOf (noise, true);
        equaliser.processStereo (audio.getWritePointer (0), audio.getWritePointer (1), blockSize);
        benchmark::DoNotOptimize (audio.getReadPointer (0));
    }

    state.SetItemsProcessed (state.iterations() * blockSize);
}

BENCHMARK_TEMPLATE (equalise, Kln4EqChannel)->ArgName ("blockSize")->Arg (8)->Arg (64)->Arg (512);
BENCHMARK_TEMPLATE (equalise, Rtv2cEqChannel)->ArgName ("blockSize")->Arg (8)->Arg (64)->Arg (512);

/** What a moving knob costs at every 8th sample. */
template <typename Channel>
void updateCoefficients (benchmark::State& state)
{
    Channel equaliser;
    auto position = 0.0f;

    for (auto _ : state)
    {
        position = position < 1.0f ? position + 0.01f : 0.0f;
        equaliser.setControl (Channel::highBoost, position);
        equaliser.updateCoefficients();
    }
}

BENCHMARK_TEMPLATE (updateCoefficients, Kln4EqChannel);
BENCHMARK_TEMPLATE (updateCoefficients, Rtv2cEqChannel);

}

}
