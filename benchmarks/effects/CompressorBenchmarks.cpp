/*
 * Times the compressor on blocks of 64 and 512 frames of the same noise, with one compressor that
 * keeps running across the iterations.
 */
#include "benchmarks/Noise.h"
#include "effects/compressor/Compressor.h"

#include <benchmark/benchmark.h>

namespace Vantor
{

namespace
{

/** Noise at -18 dBFS, compressed by about 7 dB; the time is that of one stereo block. */
void compress (benchmark::State& state)
{
    const auto blockSize = static_cast<int> (state.range (0));
    const auto noise = makeNoise (blockSize);
    juce::AudioBuffer<float> audio (2, blockSize);

    Compressor compressor;
    compressor.prepare (48000.0, blockSize, 2);

    CompressorSettings settings;
    settings.gain.thresholdDb = -30.0f;
    settings.gain.ratio = 4.0f;

    for (auto _ : state)
    {
        // The compressor works in place, so each round must start from the untouched noise.
        // Passing true reuses the buffer's memory instead of allocating in the timed loop; the
        // copy itself is part of the time.
        audio.makeCopyOf (noise, true);
        compressor.process (audio, settings);
        benchmark::DoNotOptimize (audio.getReadPointer (0));
    }

    state.SetItemsProcessed (state.iterations() * blockSize);
}

BENCHMARK (compress)->ArgName ("blockSize")->Arg (64)->Arg (512);

}

}
