/*
 * Plays a continuous sine through a processor in blocks of 10 ms and compares the mean power of
 * the second output channel at the end with the level that went in.
 */
#include "tests/support/SineGain.h"

#include <cmath>

namespace Vantor::Test
{

double sineGainDb (juce::AudioProcessor& processor, double frequency, double levelDbfs, int seconds)
{
    constexpr auto sampleRate = 48000.0;
    constexpr int blockSize = 480;

    processor.setRateAndBufferSizeDetails (sampleRate, blockSize);
    processor.prepareToPlay (sampleRate, blockSize);

    const auto step = juce::MathConstants<double>::twoPi * frequency / sampleRate;
    const auto amplitude = std::pow (10.0, levelDbfs / 20.0);
    juce::AudioBuffer<float> audio (2, blockSize);
    juce::MidiBuffer midi;
    const auto numBlocks = 100 * seconds;
    auto power = 0.0;

    for (int block = 0; block < numBlocks; ++block)
    {
        for (int i = 0; i < blockSize; ++i)
            for (int channel = 0; channel < 2; ++channel)
                audio.setSample (channel, i, static_cast<float> (amplitude * std::sin (step * (block * blockSize + i))));

        processor.processBlock (audio, midi);

        const auto level = static_cast<double> (audio.getRMSLevel (1, 0, blockSize));
        // Only the last 50 blocks, half a second, count, so the effect has the time before them to
        // settle.
        power += block < numBlocks - 50 ? 0.0 : level * level / 50.0;
    }

    // A sine's power is half its squared amplitude, hence the 2. At -40 dBFS an unchanged sine has
    // a power of 0.00005, which gives -40 - (-40) = 0 dB.
    return 10.0 * std::log10 (2.0 * power) - levelDbfs;
}

}
