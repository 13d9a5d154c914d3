#pragma once

namespace Vantor
{

/** The settings of a GainComputer, in the units of the controls. */
struct GainComputerSettings
{
    float thresholdDb = 0.0f;
    float ratio = 2.0f;
    float knee = 0.001f; // 0 to 1; at 1 the knee is 35 dB wide
    float attackMs = 10.0f; // attack and release are 10 to 90 % rise times
    float releaseMs = 100.0f;
    float holdMs = 0.0f;
    float maximumReleaseSlope = 200.0f; // dB per sample at 44.1 kHz
    float lowestLevelDb = -100.0f; // the level that is assumed for silence

    float getKneeWidthDb() const noexcept { return 35.0f * knee; }
    float getSteepness() const noexcept { return 1.0f - 1.0f / ratio; }

    /** Within the knee the reduction is this times the square of the distance from the knee's start. */
    float getKneeBend() const noexcept { return knee > 0.0f ? getSteepness() / (2.0f * getKneeWidthDb()) : 0.0f; }

    float getHoldSamples (double sampleRate) const noexcept { return static_cast<float> (sampleRate) * holdMs / 1000.0f; }
    float getLargestFallDb (double sampleRate) const noexcept { return maximumReleaseSlope * 44100.0f / static_cast<float> (sampleRate); }
};

/** Returns a one-pole smoothing coefficient for a 10 to 90 % rise time: the share of the remaining distance covered per
    sample.
*/
float envelopeSpeedFor (float riseTimeMs, double sampleRate) noexcept;

/** The automatic make-up gain: 3/8 of the gain reduction of a full-scale signal. */
inline float autoGainDb (float thresholdDb, float ratio) noexcept
{
    return 0.375f * (thresholdDb / ratio - thresholdDb);
}

/** Turns the level of a detector signal into a gain: a static curve with a soft knee, then an envelope. */
class GainComputer
{
public:
    void prepare (double sampleRate) noexcept;
    void reset() noexcept { envelope = holdCounter = 0.0f; }

    /** Computes the gain of each sample in dB, 0 or negative, from the louder of two channels; for mono, pass the same
        channel twice.
    */
    void process (const float* left, const float* right, float* gainDb, int numSamples, const GainComputerSettings&) noexcept;

private:
    void updateEnvelopeCoefficients (const GainComputerSettings&) noexcept;

    double sampleRate = 44100.0;
    float attackMs = -1.0f, releaseMs = -1.0f; // the times for which the two speeds were computed
    float attackSpeed = 0.0f, releaseSpeed = 0.0f;
    float envelope = 0.0f; // the gain reduction in dB
    float holdCounter = 0.0f; // samples until a release may begin
};

}
