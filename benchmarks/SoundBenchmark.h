#pragma once

#include <benchmark/benchmark.h>
#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** Measures how long a process takes for a block of stereo noise at -18 dBFS. Items are frames, one sample of each channel.

    It gets fresh noise each time: what was processed would fade away or grow, and the CPU would learn to predict each
    branch in a block that repeats.
*/
template <typename Process>
void measureSound (benchmark::State& state, int blockSize, Process&& process)
{
    constexpr int numBlocks = 300;
    juce::AudioBuffer<float> noise (2, numBlocks * blockSize), audio (2, blockSize);
    juce::Random random (1);

    for (int channel = 0; channel < 2; ++channel)
        for (int i = 0; i < noise.getNumSamples(); ++i)
            noise.setSample (channel, i, 0.436f * random.nextFloat() - 0.218f);

    const juce::ScopedNoDenormals noDenormals;

    int block = 0;

    for (auto _ : state)
    {
        for (int channel = 0; channel < 2; ++channel)
            audio.copyFrom (channel, 0, noise, channel, block * blockSize, blockSize);

        block = (block + 1) % numBlocks;
        process (audio);
        benchmark::DoNotOptimize (audio.getReadPointer (0)[0]);
    }

    state.SetItemsProcessed (state.iterations() * blockSize);
}

}
