#pragma once

namespace Vantor
{

/** The optical compressor's static curve: a ratio above a threshold, both set by one knob, with a narrow knee. */
struct OpticalCurve
{
    static constexpr float kneeWidthDb = 3.0f, lowestLevelDb = -144.0f, largestReductionDb = -40.0f;

    OpticalCurve (float peakReduction, bool isLimiter) noexcept;

    /** Computes the gain in dB that each sample asks for, from the louder of two channels; for mono, pass the same
        channel twice. The limiter looks at another signal if one is given.
    */
    void process (const float* left, const float* right, const float* limiterInput, float* gainDb, int numSamples) const noexcept;

    float knob;
    bool isLimiter;
    float ratio, thresholdDb, kneeFactor;
    float limiterFloor; // the squared level at the top of the knee
    float limiterSlope; // used while the knob is between 3 and 7
    float limiterDepth; // used while the knob is above 7

private:
    float limit (float level) const noexcept;
};

}
