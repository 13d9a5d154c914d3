#pragma once

#include "tools/plugin-host/Sound.h"

#include <juce_audio_devices/juce_audio_devices.h>
#include <juce_audio_processors/juce_audio_processors.h>

namespace Vantor::Hosting
{

/** Plays a sound through the plug-in, again and again, on the machine's own sound output. */
class LoopPlayer final : private juce::AudioSource
{
public:
    LoopPlayer (juce::AudioPluginInstance& plugin, const Sound& sound);
    ~LoopPlayer() override;

    /** Returns false, and tells why in one line, when there is no output to play on. */
    [[nodiscard]] bool start (juce::String& error);

private:
    void prepareToPlay (int blockSize, double sampleRate) override;
    void releaseResources() override;
    void getNextAudioBlock (const juce::AudioSourceChannelInfo&) override;

    juce::AudioPluginInstance& plugin;
    juce::AudioBuffer<float> input;
    double soundRate;
    juce::MemoryAudioSource loop;
    juce::ResamplingAudioSource resampled;
    juce::AudioBuffer<float> block;
    juce::MidiBuffer midi;
    juce::AudioSourcePlayer player;
    juce::AudioDeviceManager devices;
};

}
