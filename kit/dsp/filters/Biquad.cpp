/*
 * Runs one filter section on one channel. Parameters pass through filterSettingsFor and
 * designFilter into single-precision coefficients, which process applies to each sample together
 * with the remembered inputs and outputs. An inactive section keeps its parameters but holds
 * pass-through coefficients.
 */
#include "kit/dsp/filters/Biquad.h"

namespace Vantor
{

Biquad::Biquad (BiquadType newType, double newSampleRate, float newFrequency, float newGain, float newQ, bool isNowActive)
    : type (newType), sampleRate (newSampleRate), frequency (newFrequency), gain (newGain), q (newQ), active (isNowActive)
{
    recompute();
}

bool Biquad::setParameters (bool isNowActive, float newFrequency, float newGain, float newQ, BiquadType newType, bool force) noexcept
{
    // The member still holds the old type here, so this test must come before the assignments
    // below.
    if (newType != type)
        reset();

    // The comparison is written so that a NaN counts as a change.
    const auto isSame = newType == type && isNowActive == active && newFrequency == frequency && newGain == gain && newQ == q;

    type = newType;
    active = isNowActive;
    frequency = newFrequency;
    gain = newGain;
    q = newQ;

    if (! force && isSame)
        return false;

    recompute();
    return true;
}

void Biquad::setBandwidthMode (bool shouldUseBandwidth) noexcept
{
    bandwidthMode = shouldUseBandwidth;
    recompute();
}

void Biquad::recompute() noexcept
{
    // filterSettingsFor leaves qIsBandwidth at false, so the mode has to be put back in for each
    // design.
    auto settings = active ? filterSettingsFor (type, sampleRate, frequency, gain, q) : FilterSettings();
    settings.qIsBandwidth = bandwidthMode;
    coefficients = designFilter (settings);
}

void Biquad::reset() noexcept
{
    memory = {};
}

bool Biquad::process (const float* source, float* destination, int numSamples) noexcept
{
    if (! active)
        return true;

    // Local copies can stay in registers, because writes to the destination can't alias them.
    const auto c = coefficients;
    auto running = memory;

    for (int i = 0; i < numSamples; ++i)
        destination[i] = running.process (c, source[i]);

    memory = running;

    if (memory.isFinite())
        return true;

    reset();
    return false;
}

std::complex<double> Biquad::getResponse (double atFrequency) const noexcept
{
    if (! active)
        return 1.0;

    // Hz become radians per sample: a quarter of the sample rate gives pi / 2.
    return Vantor::getResponse (coefficients, 2.0 * 3.14159265358979323846 * atFrequency / sampleRate);
}

}
