#pragma once

#include "kit/dsp/feeds/LockAndWaitFreeFifo.h"

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** The levels of a short stretch of audio: one point of a history, or one step of a meter. */
struct LevelPoint
{
    int numSamples = 0;
    float inputPeak = 0.0f; // linear peak of the loudest channel
    float outputPeak = 0.0f;
    float gainDb = 0.0f; // the lowest gain in the stretch: 0 or negative
};

/** Carries a compressor's levels from the audio thread to its window, which empties the feed in its timer.

    Nothing is collected while no window listens. Points are dropped if the window falls several seconds behind.
*/
class LevelFeed
{
public:
    /** Call this only while no audio is running. */
    void prepare (double sampleRate) noexcept;

    /** Audio thread: takes a block before and after the compressor, and the gain of each sample in dB. */
    void pushBuffers (const juce::AudioBuffer<float>& input, const juce::AudioBuffer<float>& output, const float* gainDb) noexcept;

    /** Message thread. Old points are thrown away when listening begins. */
    void setListening (bool shouldListen) noexcept;

    /** Message thread: takes the next point, oldest first. Returns false when there is none. */
    [[nodiscard]] bool pull (LevelPoint&) noexcept;

    // Any thread.
    double sampleRate() const noexcept { return rate; }
    int samplesPerPoint() const noexcept;

private:
    LockAndWaitFreeFifo<LevelPoint> points { 1024 };
    LevelPoint current; // the point that the audio thread is accumulating
    std::atomic<double> rate { 44100.0 };
    std::atomic<bool> listening { false };
};

}
