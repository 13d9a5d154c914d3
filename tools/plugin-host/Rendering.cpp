#include "tools/plugin-host/Rendering.h"

#include "platform/MessagePump.h"

#include <atomic>
#include <thread>

namespace Vantor::Hosting
{

namespace
{

constexpr int blockSize = 512;

class Renderer
{
public:
    Renderer (juce::AudioPluginInstance& pluginToUse, const Sound& sound)
        : plugin (pluginToUse), input (sound),
          block (juce::jmax (1, plugin.getTotalNumInputChannels(), plugin.getTotalNumOutputChannels()), blockSize)
    {
    }

    void run (Sound& output)
    {
        for (int frame = -juce::roundToInt (0.25 * input.sampleRate); frame < 0; frame += blockSize)
            process (juce::jmin (frame, -blockSize));

        const auto latency = plugin.getLatencySamples();
        const auto end = output.samples.getNumSamples() + latency;

        for (int frame = 0; frame < end; frame += blockSize)
        {
            process (frame);
            const auto from = juce::jmax (0, latency - frame);
            const auto count = juce::jmin (blockSize, end - frame) - from;

            for (int channel = 0; channel < output.samples.getNumChannels() && count > 0; ++channel)
                output.samples.copyFrom (channel, frame + from - latency, block, channel, from, count);
        }
    }

private:
    void process (int frame)
    {
        fillInput (block, plugin, input, frame);
        midi.clear();
        plugin.processBlock (block, midi);
    }

    juce::AudioPluginInstance& plugin;
    const Sound& input;
    juce::AudioBuffer<float> block;
    juce::MidiBuffer midi;
};

}

Sound render (juce::AudioPluginInstance& plugin, const Sound& input)
{
    plugin.setNonRealtime (true);
    plugin.prepareToPlay (input.sampleRate, blockSize);

    Sound output;
    output.sampleRate = input.sampleRate;
    output.samples.setSize (juce::jmax (1, plugin.getMainBusNumOutputChannels()), input.samples.getNumSamples());
    output.samples.clear();

    std::atomic<bool> finished { false };
    std::thread audioThread ([&] { Renderer (plugin, input).run (output); finished = true; });

    while (! Platform::waitUntil ([&] { return finished.load(); }))
    {
    }

    audioThread.join();
    plugin.releaseResources();
    plugin.setNonRealtime (false);
    return output;
}

void fillInput (juce::AudioBuffer<float>& block, const juce::AudioPluginInstance& plugin, const Sound& input, int start) noexcept
{
    block.clear();

    const auto channels = input.samples.getNumChannels();
    const auto from = juce::jmax (0, -start);
    const auto to = juce::jmin (block.getNumSamples(), input.samples.getNumSamples() - start);

    if (from >= to || channels == 0)
        return;

    const auto fed = channels == 1 ? plugin.getMainBusNumInputChannels()
                                   : juce::jmin (channels, plugin.getMainBusNumInputChannels());

    for (int channel = 0; channel < fed; ++channel)
        block.copyFrom (channel, from, input.samples, juce::jmin (channel, channels - 1), start + from, to - from);
}

}
