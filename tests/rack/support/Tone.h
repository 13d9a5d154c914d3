#pragma once

#include "rack/effects/FXProcessor.h"

#include <cmath>
#include <cstring>
#include <map>
#include <vector>

namespace Vantor::Rack::Test
{

constexpr double sampleRate = 48000.0;

/** Values by the index of their parameter. */
inline EncodableDictionary makeValues (const std::map<int, double>& values)
{
    EncodableDictionary dictionary;

    for (const auto& [index, value] : values)
        dictionary.setDouble (std::to_string (index), value);

    return dictionary;
}

/** Plays a sine through an effect, without a message loop. */
class Tone
{
public:
    /** Prepares the effect. */
    Tone (FXProcessor& effectToPlay, double frequencyHz, double levelDbfs, int blockSize = 48)
        : effect (effectToPlay),
          step (juce::MathConstants<double>::twoPi * frequencyHz / sampleRate),
          amplitude (std::pow (10.0, levelDbfs / 20.0)),
          audio (2, blockSize)
    {
        effect.prepareEffect (sampleRate, blockSize, 2);
    }

    /** Plays on for at least this long, and returns the gain of a channel in dB over that time. */
    double play (double seconds, int channel = 0)
    {
        auto inputPower = 0.0, outputPower = 0.0;
        juce::MidiBuffer midi;

        for (int done = 0; done < juce::roundToInt (seconds * sampleRate); done += audio.getNumSamples())
        {
            for (int i = 0; i < audio.getNumSamples(); ++i)
            {
                const auto sample = amplitude * std::sin (step * static_cast<double> (position++));
                audio.setSample (0, i, static_cast<float> (sample));
                audio.setSample (1, i, static_cast<float> (sample * rightGain));
                inputPower += std::pow (channel == 0 ? sample : sample * rightGain, 2.0);
            }

            effect.processBlock (audio, midi);

            for (int i = 0; i < audio.getNumSamples(); ++i)
                outputPower += std::pow (static_cast<double> (audio.getSample (channel, i)), 2.0);
        }

        return 10.0 * std::log10 (outputPower / inputPower);
    }

    /** The gain in dB once this time has passed. */
    double gainAfter (double seconds)
    {
        play (seconds);
        return play (0.5);
    }

    double rightGain = 1.0;

private:
    FXProcessor& effect;
    const double step, amplitude;
    juce::AudioBuffer<float> audio;
    long position = 0;
};

/** The effect's coefficient block; empty when it has none. */
inline std::vector<float> getBlock (FXProcessor& effect, bool stereo = false)
{
    const auto sections = effect.getDspCoefficients (stereo, true);

    if (sections == nullptr)
        return {};

    const auto& section = dynamic_cast<const EncodableDictionary&> (*sections->elements.at (0));
    const auto& data = dynamic_cast<const EncodableData&> (*section.find ("Data"));
    std::vector<float> words (data.size / sizeof (float));
    std::memcpy (words.data(), data.bytes, data.size);
    return words;
}

}
