#include "tools/plugin-host/Sound.h"

#include <juce_audio_formats/juce_audio_formats.h>

#include <cmath>
#include <limits>
#include <memory>

namespace Vantor::Hosting
{

bool readSound (const juce::File& file, Sound& sound, juce::String& error)
{
    auto stream = file.createInputStream();

    if (stream == nullptr)
    {
        error = file.getFullPathName() + " can't be read";
        return false;
    }

    juce::WavAudioFormat wav;
    const std::unique_ptr<juce::AudioFormatReader> reader (wav.createReaderFor (stream.release(), true));

    if (reader == nullptr || reader->lengthInSamples <= 0 || reader->lengthInSamples > std::numeric_limits<int>::max())
    {
        error = file.getFullPathName() + " is no WAV file with sound in it";
        return false;
    }

    const auto length = static_cast<int> (reader->lengthInSamples);
    sound.sampleRate = reader->sampleRate;
    sound.samples.setSize (static_cast<int> (reader->numChannels), length);

    if (! reader->read (&sound.samples, 0, length, 0, true, true))
    {
        error = file.getFullPathName() + " can't be read to its end";
        return false;
    }

    return true;
}

bool writeSound (const juce::File& file, const Sound& sound, juce::String& error)
{
    constexpr int bitsPerSample = 32;
    const auto channels = static_cast<unsigned int> (sound.samples.getNumChannels());
    juce::MemoryBlock data;
    auto stream = std::make_unique<juce::MemoryOutputStream> (data, false);
    std::unique_ptr<juce::AudioFormatWriter> writer (
        juce::WavAudioFormat().createWriterFor (stream.get(), sound.sampleRate, channels, bitsPerSample, {}, 0));

    if (writer != nullptr)
    {
        stream.release();
        const auto encoded = writer->writeFromAudioSampleBuffer (sound.samples, 0, sound.samples.getNumSamples());
        writer.reset();

        if (encoded && file.replaceWithData (data.getData(), data.getSize()))
            return true;
    }

    error = file.getFullPathName() + " can't be written";
    return false;
}

float peakDb (const Sound& sound)
{
    return juce::Decibels::gainToDecibels (sound.samples.getMagnitude (0, sound.samples.getNumSamples()));
}

float rmsDb (const Sound& sound)
{
    const auto channels = sound.samples.getNumChannels();
    auto power = 0.0f;

    for (int channel = 0; channel < channels; ++channel)
        power += juce::square (sound.samples.getRMSLevel (channel, 0, sound.samples.getNumSamples()));

    return juce::Decibels::gainToDecibels (std::sqrt (power / static_cast<float> (juce::jmax (1, channels))));
}

}
