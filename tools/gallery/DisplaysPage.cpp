/*
 * Fills the compressor display with 2.6 seconds of synthetic drums while the page is built, so
 * that it has a history to show at once. The fixed random seed makes each run feed it the same
 * samples.
 */
#include "tools/gallery/DisplaysPage.h"

#include <algorithm>
#include <cmath>

namespace Vantor::Gallery
{

CompressionPage::CompressionPage()
{
    setSize (770, 307);
    display.setBounds (getLocalBounds());
    display.setValue (-20.0, juce::dontSendNotification);
    addAndMakeVisible (display);
    playDrums();
}

/** Beats that ring out, and a gain that follows them like a compressor's. */
void CompressionPage::playDrums()
{
    constexpr int blockLength = 480;
    constexpr auto sampleRate = 48000.0f;
    juce::AudioBuffer<float> input (1, blockLength), output (1, blockLength), gain (1, blockLength);
    juce::Random random (1);
    auto reduction = 0.0f;
    feed.prepare (sampleRate);

    for (int block = 0; block < 260; ++block)
    {
        for (int i = 0; i < blockLength; ++i)
        {
            const auto time = static_cast<float> (block * blockLength + i) / sampleRate;
            // A loud beat every 0.3 seconds and a quieter one halfway between.
            const auto beat = std::fmod (time, 0.3f), offBeat = std::fmod (time + 0.15f, 0.3f);
            const auto envelope = 0.95f * std::exp (-beat / 0.045f) + 0.25f * std::exp (-offBeat / 0.03f);
            const auto sample = envelope * (0.6f + 0.4f * random.nextFloat());

            const auto decibels = juce::Decibels::gainToDecibels (envelope);
            const auto wanted = curve.computeOutputLevel (decibels) - decibels;
            // The gain falls towards its target 50 times as fast as it recovers: time constants of
            // 100 and 5000 samples, about 2 and 104 ms.
            reduction += (wanted - reduction) * (wanted < reduction ? 0.01f : 0.0002f);

            input.setSample (0, i, sample);
            gain.setSample (0, i, reduction);
            output.setSample (0, i, sample * juce::Decibels::decibelsToGain (reduction));
        }

        feed.push (input, output, gain.getReadPointer (0));

        // Three blocks of 10 ms make up the 30 ms step.
        if (block % 3 == 0)
            display.advance (30);
    }
}

}
