#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** How fast a control that would click goes to a new value: through two one-pole filters in series, so gently at both ends,
    and in some hundredths of a second, however long the blocks are.
*/
struct GlideSpeed
{
    explicit GlideSpeed (double sampleRate) noexcept;

    double share; // of the way that is left, in a sample
    int numSamples; // until nothing is left
};

/** A gain, or another number of the sound, that glides. Audio thread only. */
class Glide
{
public:
    /** The next target counts at once. */
    void reset (double sampleRate) noexcept;
    void reset() noexcept;

    void setTarget (float newTarget) noexcept;
    bool isMoving() const noexcept { return samplesLeft > 0; }

    /** The target itself once nothing moves any more. */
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

    /** Multiplies all channels with it. */
    void applyTo (juce::AudioBuffer<float>&) noexcept;

    /** Takes it as the share of another signal: at 0 the audio stays as it is, at 1 it is the other one. */
    void crossfade (juce::AudioBuffer<float>& audio, const juce::AudioBuffer<float>& other) noexcept;

private:
    GlideSpeed speed { 44100.0 };
    float target = 0.0f, follower = 0.0f, value = 0.0f;
    int samplesLeft = 0;
    bool isNew = true;
};

}
