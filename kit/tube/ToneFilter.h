#pragma once

#include "kit/tube/StereoRun.h"

namespace Vantor
{

/** Selects the band that a vintage effect saturates: two stereo low-passes in series, the second at 0.95 times the first
    one's frequency.
*/
class ToneFilter
{
public:
    ToneFilter() noexcept { design(); }

    void setSampleRate (float newRate) noexcept
    {
        sampleRate = newRate;
        design();
    }

    void setFrequency (float newFrequency) noexcept
    {
        frequency = newFrequency;
        design();
    }

    float processSample (float x, int channel) noexcept
    {
        return toneSection2.processSample (toneSection1.processSample (x, channel), channel);
    }

    /** Filters both channels in place; for mono, pass the same channel twice. */
    void process (float* left, float* right, int numSamples) noexcept
    {
        StereoRun first (toneSection1), second (toneSection2);
        processFrames (left, right, numSamples, [&] (StereoFrame x) { return second (first (x)); });
    }

    void reset() noexcept
    {
        toneSection1.reset();
        toneSection2.reset();
    }

    std::array<BiquadCoefficients, 2> getCoefficients() const noexcept { return { toneSection1.coefficients, toneSection2.coefficients }; }

    bool isFinite() const noexcept { return toneSection1.isFinite() && toneSection2.isFinite(); }

private:
    void design() noexcept
    {
        toneSection1.coefficients = designToneSection (2.0f * frequency / sampleRate, 1.0f);
        toneSection2.coefficients = designToneSection (1.9f * frequency / sampleRate, 1.0f);
    }

    TubeBiquad toneSection1, toneSection2;
    float frequency = 4000.0f;
    float sampleRate = 48000.0f;
};

}
