#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor::Benchmarks
{

/** A block of noise at -18 dBFS, the same each time, to be processed again and again. */
class StereoSignal
{
public:
    static constexpr int blockSize = 512;

    StereoSignal()
    {
        juce::Random random (1);

        for (int channel = 0; channel < 2; ++channel)
            for (int i = 0; i < blockSize; ++i)
                noise.setSample (channel, i, 0.22f * (2.0f * random.nextFloat() - 1.0f));
    }

    /** A fresh copy: what was processed would fade away or grow. */
    juce::AudioBuffer<float>& next()
    {
        for (int channel = 0; channel < 2; ++channel)
            block.copyFrom (channel, 0, noise, channel, 0, blockSize);

        return block;
    }

private:
    juce::AudioBuffer<float> noise { 2, blockSize }, block { 2, blockSize };
};

}
