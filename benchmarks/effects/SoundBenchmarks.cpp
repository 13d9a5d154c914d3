#include "benchmarks/effects/StereoSignal.h"
#include "effects/channel-strip/ChannelStrip.h"
#include "effects/optical-compressor/OpticalCompressor.h"
#include "kit/dsp/StereoFilterChain.h"
#include "kit/vintage/TubeStage.h"

#include <benchmark/benchmark.h>

#include <vector>

// Items are samples of both channels together: the inverse of items per second is the time for one frame.

namespace Vantor::Benchmarks
{

namespace
{

template <typename Process>
void run (benchmark::State& state, Process&& process)
{
    const juce::ScopedNoDenormals noDenormals;
    StereoSignal signal;

    for (auto _ : state)
    {
        auto& block = signal.next();
        process (block);
        benchmark::DoNotOptimize (block.getReadPointer (0)[0]);
    }

    state.SetItemsProcessed (static_cast<int64_t> (state.iterations()) * StereoSignal::blockSize);
}

}

/** The curve that the vintage effects use. */
static void tubeStage (benchmark::State& state)
{
    TubeStage stage;
    stage.setCurveType (1);
    stage.setDrive (0.5f);

    run (state, [&stage] (auto& block) { stage.process (block.getWritePointer (0), block.getWritePointer (1), StereoSignal::blockSize); });
}
BENCHMARK (tubeStage);

static void filterChain (benchmark::State& state)
{
    StereoFilterChain chain;

    for (std::size_t band = 0; band < static_cast<std::size_t> (state.range (0)); ++band)
        chain.setSection (band, { FilterShape::peak, 48000.0, 100.0f * static_cast<float> (band + 1), 6.0f, 1.0f });

    run (state, [&chain] (auto& block) { chain.process (block.getWritePointer (0), block.getWritePointer (1), StereoSignal::blockSize); });
}
BENCHMARK (filterChain)->Arg (1)->Arg (3)->Arg (6);

static void channelStrip (benchmark::State& state)
{
    ChannelStrip strip;
    strip.prepare (48000.0, StereoSignal::blockSize, 2, true);

    ChannelStripSettings settings;
    settings.thresholdDb = -30.0f;
    settings.midDb = 6.0f;
    settings.drive = 5.0f;

    run (state, [&] (auto& block) { strip.process (block, settings); });
}
BENCHMARK (channelStrip);

static void opticalCompressor (benchmark::State& state)
{
    OpticalCompressor compressor;
    compressor.prepare (48000.0, StereoSignal::blockSize);

    OpticalCompressorSettings settings;
    settings.peakReduction = 6.0f;
    std::vector<float> reduction (StereoSignal::blockSize);

    run (state, [&] (auto& block) { compressor.process (block, reduction.data(), settings); });
}
BENCHMARK (opticalCompressor);

}
