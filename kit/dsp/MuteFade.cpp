/*
 * Derives a gain from a position that moves by one step per sample between silence and full level.
 * While muted it falls; otherwise the unheard samples are counted down first, and only then does
 * it rise. A change of direction in mid-fade continues from the present position, so the gain does
 * not jump.
 */
#include "kit/dsp/MuteFade.h"

#include <utility>

namespace Vantor
{

void MuteFade::prepare (double sampleRate, double unheardSeconds) noexcept
{
    constexpr auto fadeSeconds = 0.01;

    // 441 samples at 44.1 kHz. It must be at least 1, since getNextGain() divides by it.
    fadeLength = juce::jmax (1, static_cast<int> (fadeSeconds * sampleRate));
    unheardLength = static_cast<int> (unheardSeconds * sampleRate);
    isMuted = false;
    finish();
}

void MuteFade::restart() noexcept
{
    position = 0;
    samplesUnheard = unheardLength;
    isMuted = false;
}

void MuteFade::setMuted (bool shouldBeMuted) noexcept
{
    // Only a sound that had become fully silent has to run unheard again. Unmuting during the
    // fade-out turns back at once.
    if (std::exchange (isMuted, shouldBeMuted) && ! shouldBeMuted && position == 0)
        samplesUnheard = unheardLength;
}

void MuteFade::finish() noexcept
{
    position = isMuted ? 0 : fadeLength;
    samplesUnheard = 0;
}

float MuteFade::getNextGain() noexcept
{
    if (isMuted)
        position = juce::jmax (0, position - 1);
    else if (samplesUnheard > 0)
        --samplesUnheard;
    else
        position = juce::jmin (fadeLength, position + 1);

    // This curve has no corner at its ends, nor has its slope, so nothing is heard above the sound itself.
    const auto x = static_cast<float> (position) / static_cast<float> (fadeLength);
    // Halfway, x = 0.5 gives 0.125 * (0.5 * -12 + 10) = 0.5.
    return x * x * x * (x * (6.0f * x - 15.0f) + 10.0f);
}

void MuteFade::applyTo (juce::AudioBuffer<float>& audio) noexcept
{
    if (! isMoving())
    {
        if (isMuted)
            audio.clear();

        return;
    }

    for (int i = 0; i < audio.getNumSamples(); ++i)
    {
        const auto gain = getNextGain();

        for (int channel = 0; channel < audio.getNumChannels(); ++channel)
            audio.getWritePointer (channel)[i] *= gain;
    }
}

void MuteFade::crossfade (juce::AudioBuffer<float>& audio, const juce::AudioBuffer<float>& other) noexcept
{
    for (int i = 0; i < audio.getNumSamples(); ++i)
    {
        const auto share = getNextGain();

        for (int channel = 0; channel < audio.getNumChannels(); ++channel)
        {
            auto& sample = audio.getWritePointer (channel)[i];
            sample = share * sample + (1.0f - share) * other.getReadPointer (channel)[i];
        }
    }
}

}
