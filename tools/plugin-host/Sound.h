#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor::Hosting
{

struct Sound
{
    juce::AudioBuffer<float> samples;
    double sampleRate = 48000.0;
};

/** Reads a WAV file. Returns false, and tells why in one line, when it can't. */
[[nodiscard]] bool readSound (const juce::File& file, Sound& sound, juce::String& error);

/** Writes a WAV file of floating-point numbers, so that nothing is clipped or rounded. */
[[nodiscard]] bool writeSound (const juce::File& file, const Sound& sound, juce::String& error);

/** The highest sample in dBFS, -100 for silence. */
float peakDb (const Sound& sound);

/** The root mean square of all channels in dBFS, -100 for silence. */
float rmsDb (const Sound& sound);

}
