#pragma once

#include "effects/optical-compressor/core/OpticalCurve.h"

#include <array>
#include <cstddef>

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

    /** Computes the gain in dB, 0 or negative, that each sample asks for, from the louder of two channels; for mono, pass
        the same channel twice. The limiter looks at another signal if one is given.
    */
    void computeTarget (const float* left, const float* right, const float* limiterInput, float* gainDb,
                        int numSamples, float peakReduction, bool isLimiter) noexcept;

    /** Lets the cell's gain follow the target with its attack and release, in place. */
    void follow (float* gainDb, int numSamples) noexcept;

    /** Does this for two cells at once. The CPU computes one while it waits for the other's previous sample. */
    static void followBoth (std::array<OpticalCell, 2>& cells, float* const* gainsDb, int numSamples) noexcept;

    bool isFinite() const noexcept;

private:
    struct State
    {
        float reduction = 0.0f, heldReduction = 0.0f; // dB
        float releaseDrive = 0.0f, driveMemory = 0.0f, driveSlope = 0.0f;
    };

    template <std::size_t numCells>
    static void run (OpticalCell* cells, float* const* gainsDb, int numSamples) noexcept;

    /** Moves a state by one sample, and returns its gain. */
    float advance (State&, float targetDb) const noexcept;

    OpticalCurve curve { 0.0f, false };
    OpticalTiming timing;
    float speedToShare = 0.0f;
    State state;

    // The share of the distance that an attack covers in a sample, by the cell's warmth. Each sample waits for the one
    // before, so computing the share there would take long.
    static constexpr auto highestWarmthDb = 10.0f, warmthSteps = 100.0f; // steps per dB
    float attackShares[1001] {};
};

}
