#pragma once

#include "effects/optical-compressor/core/OpticalCurve.h"

namespace Vantor
{

/** The cell's time constants at a sample rate. */
struct OpticalTiming
{
    static OpticalTiming at (double sampleRate) noexcept;

    float quickFall = 0.0f, middleFall = 0.0f, slowFall = 0.0f; // decay factors per sample
    float slopeScale = 0.0f; // how much a sudden drop of the level speeds up the release
};

/** Turns the level that a light cell sees into a gain. The cell reacts quickly and recovers slowly; the longer and deeper
    it was lit, the longer it remembers.
*/
class OpticalCell
{
public:
    /** Sets the sample rate, and keeps the cell's state. */
    void prepare (double sampleRate) noexcept;
    void reset() noexcept { state = {}; }

    /** Computes the gain of each sample in dB, 0 or negative, from the louder of two channels; for mono, pass the same
        channel twice. The limiter looks at another signal if one is given.
    */
    void process (const float* left, const float* right, const float* limiterInput, float* reductionDb,
                  int numSamples, float peakReduction, bool isLimiter) noexcept;

    bool isFinite() const noexcept;

private:
    struct State
    {
        float reduction = 0.0f, heldReduction = 0.0f; // dB
        float releaseDrive = 0.0f, driveMemory = 0.0f, driveSlope = 0.0f;
    };

    /** Applies the cell's attack and release to the static gain of each sample, in place. */
    void follow (float* gainDb, int numSamples) noexcept;

    OpticalCurve curve { 0.0f, false };
    OpticalTiming timing;
    float sampleRate = 44100.0f;
    State state;
};

}
