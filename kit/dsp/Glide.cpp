/*
 * Moves a value to its target through two smoothing steps per sample, while a countdown decides
 * when it lands there exactly. setTarget() starts the countdown, and the block methods draw one
 * value per sample for all channels together, then go on with a constant once it has run out.
 */
#include "kit/dsp/Glide.h"

#include <cmath>

namespace Vantor
{

GlideSpeed::GlideSpeed (double sampleRate) noexcept
{
    constexpr auto timeConstant = 0.0025, numTimeConstants = 16.0;

    // At 44.1 kHz the share is about 0.009 and the glide takes 1764 samples, 40 ms. After 16 time
    // constants only some millionths of the step remain, so the final jump to the target is
    // inaudible.
    share = 1.0 - std::exp (-1.0 / (timeConstant * sampleRate));
    numSamples = static_cast<int> (numTimeConstants * timeConstant * sampleRate);
}

void Glide::reset (double sampleRate) noexcept
{
    speed = GlideSpeed (sampleRate);
    reset();
}

void Glide::reset() noexcept
{
    samplesLeft = 0;
    isNew = true;
}

void Glide::setTarget (float newTarget) noexcept
{
    // The first target after a reset is taken at once. Setting the same target again does not
    // prolong a running glide.
    if (isNew)
        value = follower = newTarget;
    else if (newTarget != target)
        samplesLeft = speed.numSamples;

    target = newTarget;
    isNew = false;
}

void Glide::skip (int numSamples) noexcept
{
    for (int i = 0; i < numSamples && isMoving(); ++i)
        getNextValue();
}

void Glide::applyTo (juce::AudioBuffer<float>& audio) noexcept
{
    if (! isMoving())
    {
        audio.applyGain (value);
        return;
    }

    for (int i = 0; i < audio.getNumSamples(); ++i)
    {
        const auto gain = getNextValue();

        for (int channel = 0; channel < audio.getNumChannels(); ++channel)
            audio.getWritePointer (channel)[i] *= gain;
    }
}

void Glide::crossfade (juce::AudioBuffer<float>& audio, const juce::AudioBuffer<float>& other) noexcept
{
    const auto numChannels = audio.getNumChannels(), numSamples = audio.getNumSamples();
    int start = 0;

    for (; start < numSamples && isMoving(); ++start)
    {
        const auto share = getNextValue();

        for (int channel = 0; channel < numChannels; ++channel)
        {
            auto& sample = audio.getWritePointer (channel)[start];
            sample = (1.0f - share) * sample + share * other.getReadPointer (channel)[start];
        }
    }

    const auto share = value, rest = 1.0f - share;

    // At 0 the audio already is the result, so the loop is skipped.
    for (int channel = 0; channel < numChannels && share != 0.0f; ++channel)
    {
        auto* samples = audio.getWritePointer (channel);
        const auto* others = other.getReadPointer (channel);

        for (int i = start; i < numSamples; ++i)
            samples[i] = share == 1.0f ? others[i] : rest * samples[i] + share * others[i];
    }
}

}
