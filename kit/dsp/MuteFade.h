#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** Silences a sound while it is exchanged for another: a short fade-out, and after the change a fade-in. The new sound first
    runs unheard for a moment, since filters that start in the middle of a signal ring. Audio thread only.
*/
class MuteFade
{
public:
    /** The time in which a usual compressor finds its gain. */
    static constexpr auto defaultUnheardSeconds = 0.03;

    /** Called while no audio is running. The next block begins at full level. */
    void prepare (double sampleRate, double unheardSeconds = defaultUnheardSeconds) noexcept;

    /** Jumps to silence, from where the sound fades in. */
    void restart() noexcept;

    void setMuted (bool) noexcept;

    /** Jumps to the end of the fade. */
    void finish() noexcept;

    /** Whether the sound is muted and its fade-out has ended. */
    bool isSilent() const noexcept { return isMuted && position == 0; }

    /** Whether the gain will change. */
    bool isMoving() const noexcept { return position != (isMuted ? 0 : fadeLength); }

    /** Returns how many samples a fade takes. */
    int getLength() const noexcept { return fadeLength; }

    float getNextGain() noexcept;
    void applyTo (juce::AudioBuffer<float>&) noexcept;

    /** Fades between this sound and another one that is heard in place of the silence. */
    void crossfade (juce::AudioBuffer<float>&, const juce::AudioBuffer<float>& other) noexcept;

private:
    int fadeLength = 1, unheardLength = 0;
    int position = 1; // within the fade: silent at 0
    int samplesUnheard = 0; // still to come before the fade-in
    bool isMuted = false;
};

}
