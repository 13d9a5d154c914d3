#include "host/processor/VantorMirelAudioProcessor.h"
#include "tools/plugin-host/PluginLoader.h"

#include <benchmark/benchmark.h>

namespace Vantor::Mirel
{

namespace
{

constexpr int blockSize = 512;

std::unique_ptr<juce::AudioPluginInstance> loadGain()
{
    juce::String error;
    return Hosting::PluginLoader().load (juce::File (VANTOR_TEST_PLUGINS).getChildFile ("Plain Gain.so"), error);
}

template <typename Process>
void measure (benchmark::State& state, Process&& process)
{
    juce::AudioBuffer<float> noise (2, blockSize), audio (2, blockSize);
    juce::MidiBuffer midi;
    juce::Random random (1);

    for (int i = 0; i < 2 * blockSize; ++i)
        noise.setSample (i % 2, i / 2, random.nextFloat() - 0.5f);

    for (auto _ : state)
    {
        audio.makeCopyOf (noise, true);
        process (audio, midi);
        benchmark::DoNotOptimize (audio.getReadPointer (0));
    }

    state.SetItemsProcessed (state.iterations() * blockSize);
}

/** What effects cost without the host plug-in around them. */
void effectsAlone (benchmark::State& state)
{
    std::vector<std::unique_ptr<juce::AudioPluginInstance>> effects;

    for (int i = 0; i < state.range (0); ++i)
    {
        effects.push_back (loadGain());
        effects.back()->prepareToPlay (48000.0, blockSize);
    }

    measure (state, [&] (auto& audio, auto& midi) {
        for (const auto& effect : effects)
            effect->processBlock (audio, midi);
    });
}

void effectsInTheHost (benchmark::State& state)
{
    VantorMirelAudioProcessor host;
    host.setRateAndBufferSizeDetails (48000.0, blockSize);
    host.prepareToPlay (48000.0, blockSize);

    for (int i = 0; i < state.range (0); ++i)
        host.monitorChain.insert (loadGain(), i, 1);

    measure (state, [&] (auto& audio, auto& midi) { host.processBlock (audio, midi); });
}

BENCHMARK (effectsAlone)->ArgName ("effects")->Arg (0)->Arg (1)->Arg (4);
BENCHMARK (effectsInTheHost)->ArgName ("effects")->Arg (0)->Arg (1)->Arg (4);

}

}
