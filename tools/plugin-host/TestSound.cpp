#include "tools/plugin-host/TestSound.h"

#include <juce_core/juce_core.h>

#include <cmath>

namespace Vantor::Hosting
{

namespace
{

constexpr double sampleRate = 48000.0;
constexpr double beat = 0.5;
constexpr int beats = 8;
constexpr double pi = juce::MathConstants<double>::pi;

double decay (double time, double constant)
{
    return std::exp (-time / constant);
}

/** A falling tone that ends at 48 Hz. */
double kick (double time, double)
{
    constexpr double fall = 0.03;
    const auto cycles = 48.0 * time + 140.0 * fall * (1.0 - decay (time, fall));
    return std::sin (2.0 * pi * cycles) * decay (time, 0.11);
}

double snare (double time, double noise)
{
    return 0.45 * std::sin (2.0 * pi * 185.0 * time) * decay (time, 0.05) + 0.4 * noise * decay (time, 0.07);
}

double hat (double time, double noise)
{
    return 0.25 * noise * decay (time, 0.02);
}

/** Eight harmonics of an A, the upper ones fading first. */
double bass (double time, double)
{
    auto sum = 0.0;

    for (int harmonic = 1; harmonic <= 8; ++harmonic)
        sum += std::sin (2.0 * pi * 55.0 * harmonic * time) / harmonic * decay (time, 0.9 / harmonic);

    return 0.4 * sum * (1.0 - decay (time, 0.004));
}

using Instrument = double (*) (double time, double noise);

void play (juce::AudioBuffer<float>& mix, Instrument instrument, double atBeat, double lengthInBeats, float left, float right)
{
    juce::Random random (1);
    const auto start = juce::roundToInt (atBeat * beat * sampleRate);
    const auto length = juce::roundToInt (lengthInBeats * beat * sampleRate);
    const auto fade = 0.01 * sampleRate;

    for (int i = 0; i < length; ++i)
    {
        const auto release = juce::jmin (1.0, (length - i) / fade);
        const auto noise = 2.0 * random.nextDouble() - 1.0;
        const auto sample = static_cast<float> (instrument (i / sampleRate, noise) * release);
        mix.addSample (0, start + i, left * sample);
        mix.addSample (1, start + i, right * sample);
    }
}

}

Sound makeTestSound()
{
    Sound sound;
    sound.sampleRate = sampleRate;
    sound.samples.setSize (2, juce::roundToInt (beats * beat * sampleRate));
    sound.samples.clear();

    for (int bar = 0; bar < beats; bar += 4)
    {
        for (const auto at : { 0.0, 2.0, 2.5 })
            play (sound.samples, kick, bar + at, 0.5, 1.0f, 1.0f);

        for (const auto at : { 1.0, 3.0 })
            play (sound.samples, snare, bar + at, 1.0, 1.0f, 0.8f);

        for (double at = 0.0; at < 4.0; at += 0.5)
            play (sound.samples, hat, bar + at, 0.5, 0.6f, 1.0f);

        play (sound.samples, bass, bar, 3.5, 0.9f, 0.9f);
    }

    const auto peak = sound.samples.getMagnitude (0, sound.samples.getNumSamples());
    sound.samples.applyGain (juce::Decibels::decibelsToGain (-6.0f) / peak);
    return sound;
}

}
