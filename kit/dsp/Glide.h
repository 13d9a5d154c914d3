#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** The speed of a glide, which keeps a parameter change from clicking. The value passes through two one-pole filters in
    series, so it starts and ends gently, and arrives within a few hundredths of a second at any block size.
*/
struct GlideSpeed
{
    explicit GlideSpeed (double sampleRate) noexcept;

    double share; // smoothing coefficient: the share of the remaining distance covered per sample
    int numSamples; // length of a whole glide
};

/** A smoothed gain, or any other value that must not jump. Audio thread only. */
class Glide
{
public:
    /** After a reset the value jumps to the next target without gliding. */
    void reset (double sampleRate) noexcept;
    void reset() noexcept;

    void setTarget (float newTarget) noexcept;
    bool isMoving() const noexcept { return samplesLeft > 0; }

    /** Returns the current value, which is exactly the target once the glide has ended. */
    float getValue() const noexcept { return value; }

    float getNextValue() noexcept
    {
        if (samplesLeft == 0)
            return value;

        const auto share = static_cast<float> (speed.share);
        follower += share * (target - follower);
        value += share * (follower - value);

        if (--samplesLeft == 0)
            value = follower = target;

        return value;
    }

    void skip (int numSamples) noexcept;

    /** Multiplies all channels by the gliding value. */
    void applyTo (juce::AudioBuffer<float>&) noexcept;

    /** Uses the value as a crossfade position: 0 leaves the audio unchanged, 1 replaces it with the other signal. */
    void crossfade (juce::AudioBuffer<float>& audio, const juce::AudioBuffer<float>& other) noexcept;

private:
    GlideSpeed speed { 44100.0 };
    float target = 0.0f, follower = 0.0f, value = 0.0f;
    int samplesLeft = 0;
    bool isNew = true;
};

}
