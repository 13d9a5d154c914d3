#include "tools/plugin-host/LoopPlayer.h"

#include "tools/plugin-host/Rendering.h"

namespace Vantor::Hosting
{

namespace
{

int channelCount (const juce::AudioPluginInstance& plugin)
{
    return juce::jmax (1, plugin.getTotalNumInputChannels(), plugin.getTotalNumOutputChannels());
}

juce::AudioBuffer<float> inputFor (const juce::AudioPluginInstance& plugin, const Sound& sound)
{
    juce::AudioBuffer<float> input (channelCount (plugin), sound.samples.getNumSamples());
    fillInput (input, plugin, sound, 0);
    return input;
}

}

LoopPlayer::LoopPlayer (juce::AudioPluginInstance& pluginToUse, const Sound& sound)
    : plugin (pluginToUse),
      input (inputFor (plugin, sound)),
      soundRate (sound.sampleRate),
      loop (input, false, true),
      resampled (&loop, false, input.getNumChannels())
{
}

LoopPlayer::~LoopPlayer()
{
    devices.removeAudioCallback (&player);
    player.setSource (nullptr);
}

bool LoopPlayer::start (juce::String& error)
{
    const auto problem = devices.initialiseWithDefaultDevices (0, 2);

    if (devices.getCurrentAudioDevice() == nullptr)
    {
        error = "There is no sound output to play on" + (problem.isEmpty() ? problem : " (" + problem + ")");
        return false;
    }

    player.setSource (this);
    devices.addAudioCallback (&player);
    return true;
}

void LoopPlayer::prepareToPlay (int blockSize, double sampleRate)
{
    resampled.setResamplingRatio (soundRate / sampleRate);
    resampled.prepareToPlay (blockSize, sampleRate);
    plugin.prepareToPlay (sampleRate, blockSize);
    block.setSize (input.getNumChannels(), blockSize);
}

void LoopPlayer::releaseResources()
{
    plugin.releaseResources();
    resampled.releaseResources();
}

void LoopPlayer::getNextAudioBlock (const juce::AudioSourceChannelInfo& output)
{
    output.clearActiveBufferRegion();

    for (int done = 0; done < output.numSamples;)
    {
        const auto frames = juce::jmin (output.numSamples - done, block.getNumSamples());
        juce::AudioBuffer<float> part (block.getArrayOfWritePointers(), block.getNumChannels(), frames);
        resampled.getNextAudioBlock (juce::AudioSourceChannelInfo (part));
        midi.clear();
        plugin.processBlock (part, midi);

        // A mono plug-in is heard on both sides.
        const auto lastChannel = juce::jmax (1, plugin.getMainBusNumOutputChannels()) - 1;

        for (int channel = 0; channel < output.buffer->getNumChannels(); ++channel)
            output.buffer->copyFrom (channel, output.startSample + done, part, juce::jmin (channel, lastChannel), 0, frames);

        done += frames;
    }
}

}
