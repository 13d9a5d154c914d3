/*
 * Feeds a compressor display with synthetic audio. Each call of play computes input, output and
 * gain reduction and pushes them into the feed that the display was given. The curve is shared, so
 * a threshold moved on the display shapes the audio played next.
 */
#include "tools/gallery/kit/CompressionPage.h"

#include <cmath>

namespace Vantor::Gallery
{

namespace
{

constexpr int sampleRate = 48000;

}

CompressionPage::CompressionPage()
{
    setSize (770, 307);
    display.setBounds (getLocalBounds());
    display.setValue (curve.threshold, juce::dontSendNotification);
    display.onValueChange = [this] { curve.threshold = static_cast<float> (display.getValue()); };
    addAndMakeVisible (display);
    feed.prepare (sampleRate);

    // 80 steps of 30 ms give the page 2.4 seconds of history as it opens.
    for (int i = 0; i < 80; ++i)
    {
        play (30);
        display.advance (30);
    }
}

/** Plays decaying beats, with a gain that follows them like a compressor's. */
void CompressionPage::play (int milliseconds)
{
    const auto numSamples = sampleRate * milliseconds / 1000;
    juce::AudioBuffer<float> input (1, numSamples), output (1, numSamples), gain (1, numSamples);

    for (int i = 0; i < numSamples; ++i, seconds += 1.0 / sampleRate)
    {
        // The running time outlives the call, so beats go on across buffer borders. Off-beats fall
        // 0.15 s after the beats.
        const auto beat = static_cast<float> (std::fmod (seconds, 0.3)), offBeat = static_cast<float> (std::fmod (seconds + 0.15, 0.3));
        const auto envelope = 0.95f * std::exp (-beat / 0.045f) + 0.25f * std::exp (-offBeat / 0.03f);
        const auto sample = envelope * (0.6f + 0.4f * random.nextFloat());

        const auto decibels = juce::Decibels::gainToDecibels (envelope);
        const auto wanted = curve.computeOutputLevel (decibels) - decibels;
        // A deepening reduction covers 1 % of the distance per sample, a receding one 0.02 %: time
        // constants of about 2 ms and 104 ms.
        reduction += (wanted - reduction) * (wanted < reduction ? 0.01f : 0.0002f);

        input.setSample (0, i, sample);
        gain.setSample (0, i, reduction);
        output.setSample (0, i, sample * juce::Decibels::decibelsToGain (reduction));
    }

    feed.pushBuffers (input, output, gain.getReadPointer (0));
}

}
