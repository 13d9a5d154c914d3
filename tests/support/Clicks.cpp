/*
 * Plays a quiet sine through a processor while one parameter jumps, and keeps the sharpest bend
 * found in the first output channel. The phase and the last two output samples live outside the
 * playing lambda, so tone and measure run on unbroken across each jump.
 */
#include "tests/support/Clicks.h"

#include <algorithm>
#include <cmath>

namespace Vantor::Test
{

double clickDb (juce::AudioProcessor& processor, juce::AudioProcessorParameter& parameter)
{
    constexpr auto sampleRate = 48000.0;
    constexpr auto level = 0.05f;
    constexpr int blockSize = 64, blocksEach = 100;

    processor.setRateAndBufferSizeDetails (sampleRate, blockSize);
    processor.prepareToPlay (sampleRate, blockSize);

    juce::AudioBuffer<float> audio (2, blockSize);
    juce::MidiBuffer midi;
    auto phase = 0.0;
    auto last = 0.0f, beforeLast = 0.0f, largest = 0.0f;

    const auto play = [&] (bool measures) {
        for (int i = 0; i < blocksEach * blockSize; ++i)
        {
            const auto position = i % blockSize;

            for (int channel = 0; channel < 2; ++channel)
                audio.setSample (channel, position, level * static_cast<float> (std::sin (phase)));

            phase += juce::MathConstants<double>::twoPi * 50.0 / sampleRate;

            if (position < blockSize - 1)
                continue;

            processor.processBlock (audio, midi);

            for (int n = 0; n < blockSize; ++n)
            {
                const auto sample = audio.getSample (0, n);
                // A step of 0.05, the tone's own level, gives 0.05 here and so 0 dB. The
                // undisturbed tone bends by about 0.000002, or -87 dB.
                largest = std::max (largest, measures ? std::abs (sample - 2.0f * last + beforeLast) : 0.0f);
                beforeLast = std::exchange (last, sample);
            }
        }
    };

    play (false);

    // The list reads the parameter before the loop first sets it, so its last entry brings back
    // the starting value.
    for (const auto value : { 0.0f, 1.0f, 0.0f, parameter.getValue() })
    {
        parameter.setValueNotifyingHost (value);
        play (true);
    }

    return juce::Decibels::gainToDecibels (static_cast<double> (largest / level));
}

}
