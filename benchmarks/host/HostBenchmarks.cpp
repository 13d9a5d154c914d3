/*
 * Times the same test plug-ins twice, once called directly and once inside the host, for chains of
 * 0, 1 and 4. For equal counts the difference is what the host adds. Plug-ins are loaded and
 * inserted before the timing starts.
 */
#include "benchmarks/SoundBenchmark.h"
#include "host/processor/VantorMirelAudioProcessor.h"
#include "tools/plugin-host/PluginLoader.h"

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

/** Measures the effects without VantorMirel around them. */
void effectsAlone (benchmark::State& state)
{
    std::vector<std::unique_ptr<juce::AudioPluginInstance>> effects;
    juce::MidiBuffer midi;

    // Each effect is prepared here, as no host does it for them.
    for (int i = 0; i < state.range (0); ++i)
    {
        effects.push_back (loadGain());
        effects.back()->prepareToPlay (48000.0, blockSize);
    }

    // The effects work in place one after another, each on the output of the one before. With
    // none, the time left is that of measureSound itself.
    measureSound (state, blockSize, [&] (auto& audio) {
        for (const auto& effect : effects)
            effect->processBlock (audio, midi);
    });
}

void effectsInTheHost (benchmark::State& state)
{
    VantorMirelAudioProcessor host;
    // In JUCE, prepareToPlay doesn't store the rate and block size in the processor, so they are
    // set first, as a plug-in wrapper would.
    host.setRateAndBufferSizeDetails (48000.0, blockSize);
    host.prepareToPlay (48000.0, blockSize);
    juce::MidiBuffer midi;

    // The effects join a host that is already prepared.
    for (int i = 0; i < state.range (0); ++i)
        host.monitorChain.insert (loadGain(), i, 1);

    measureSound (state, blockSize, [&] (auto& audio) { host.processBlock (audio, midi); });
}

BENCHMARK (effectsAlone)->ArgName ("effects")->Arg (0)->Arg (1)->Arg (4);
BENCHMARK (effectsInTheHost)->ArgName ("effects")->Arg (0)->Arg (1)->Arg (4);

}

}
