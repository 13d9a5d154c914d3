#pragma once

#include <benchmark/benchmark.h>
#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** Measures how long a process takes for a block of stereo noise at -18 dBFS. Items are frames, one sample of each channel.

    It gets fresh noise each time: what was processed would fade away or grow.
*/
template <typename Process>
void measureSound (benchmark::State& state, int blockSize, Process&& process)
{
    juce::AudioBuffer<float> noise (2, blockSize), audio (2, blockSize);
    juce::Random random (1);

    for (int channel = 0; channel < 2; ++channel)
        for (int i = 0; i < blockSize; ++i)
            noise.setSample (channel, i, 0.436f * random.nextFloat() - 0.218f);

    const juce::ScopedNoDenormals noDenormals;

    for (auto _ : state)
    {
        audio.makeCopyOf (noise, true);
        process (audio);
        benchmark::DoNotOptimize (audio.getReadPointer (0)[0]);
    }

    state.SetItemsProcessed (state.iterations() * blockSize);
}

}
