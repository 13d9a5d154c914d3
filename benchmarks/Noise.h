/*
 * Fills a buffer with random samples from a fixed seed, so that separate runs process the same
 * sound.
 */
#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** Stereo noise at -18 dBFS, always the same. */
inline juce::AudioBuffer<float> makeNoise (int numSamples)
{
    juce::AudioBuffer<float> noise (2, numSamples);
    juce::Random random (1);

    /* The samples are spread evenly between -0.218 and 0.218. The RMS of such noise is its peak
       over the root of three, here 0.126, which is -18 dBFS. */
    for (int channel = 0; channel < 2; ++channel)
        for (int i = 0; i < numSamples; ++i)
            noise.setSample (channel, i, 0.436f * random.nextFloat() - 0.218f);

    return noise;
}

}
