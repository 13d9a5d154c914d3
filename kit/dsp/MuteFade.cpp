#include "kit/dsp/MuteFade.h"

#include <utility>

namespace Vantor
{

void MuteFade::prepare (double sampleRate) noexcept
{
    constexpr auto fadeSeconds = 0.01, unheardSeconds = 0.02;

    fadeLength = juce::jmax (1, static_cast<int> (fadeSeconds * sampleRate));
    unheardLength = static_cast<int> (unheardSeconds * sampleRate);
    reset();
}

void MuteFade::reset() noexcept
{
    position = fadeLength;
    samplesUnheard = 0;
    isMuted = false;
}

void MuteFade::setMuted (bool shouldBeMuted) noexcept
{
    if (std::exchange (isMuted, shouldBeMuted) && ! shouldBeMuted && position == 0)
        samplesUnheard = unheardLength;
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

}
