/*
 * Feeds a looped test sound to a processor in blocks of 10 ms, preparing it once with the same
 * rate and block size.
 */
#include "tools/gallery/DrumLoop.h"

#include "tools/plugin-host/TestSound.h"

namespace Vantor::Gallery
{

namespace
{

constexpr int blockMs = 10;

// Made on the first call and then shared by all loops.
const Hosting::Sound& sound()
{
    static const auto made = Hosting::makeTestSound();
    return made;
}

int blockSize()
{
    return juce::roundToInt (sound().sampleRate * blockMs / 1000.0);
}

}

DrumLoop::DrumLoop (juce::AudioProcessor& processorToUse)
    : processor (processorToUse)
{
    processor.setRateAndBufferSizeDetails (sound().sampleRate, blockSize());
    processor.prepareToPlay (sound().sampleRate, blockSize());
}

void DrumLoop::play (int milliseconds)
{
    const auto& loop = sound().samples;
    juce::AudioBuffer<float> block (2, blockSize());
    juce::MidiBuffer midi;

    // Whole blocks only, so 25 ms plays as 30. The position outlives the call, and the next one
    // carries on where this stopped.
    for (int played = 0; played < milliseconds; played += blockMs)
    {
        for (int i = 0; i < block.getNumSamples(); ++i, position = (position + 1) % loop.getNumSamples())
            for (int channel = 0; channel < 2; ++channel)
                block.setSample (channel, i, loop.getSample (channel, position));

        processor.processBlock (block, midi);
    }
}

}
