#pragma once

#include "kit/dsp/LockAndWaitFreeFifo.h"

#include <juce_audio_basics/juce_audio_basics.h>

namespace Vantor
{

/** How loud a stretch of audio was: one point of a history, one step of a meter. */
struct LevelPoint
{
    int numSamples = 0;
    float inputPeak = 0.0f; // linear, the loudest channel's
    float outputPeak = 0.0f;
    float gainDb = 0.0f; // where the gain was lowest: 0 or negative
};

/** Carries a compressor's levels from the audio thread to its window, which empties the feed in its timer.

    Nothing is collected while no window listens. A window that is late by some seconds misses points.
*/
class LevelFeed
{
public:
    /** While no audio runs. */
    void prepare (double sampleRate) noexcept;

    /** Audio thread: a block before and after the compressor, and its gain for each sample in dB. */
    void pushBuffers (const juce::AudioBuffer<float>& input, const juce::AudioBuffer<float>& output, const float* gainDb) noexcept;

    /** The window's thread. Old points are thrown away when listening begins. */
    void setListening (bool shouldListen) noexcept;

    /** The window's thread: takes the next point, oldest first. Returns false when there is none. */
    [[nodiscard]] bool pull (LevelPoint&) noexcept;

    // any thread
    bool isListening() const noexcept { return listening; }
    double sampleRate() const noexcept { return rate; }
    int samplesPerPoint() const noexcept;

private:
    LockAndWaitFreeFifo<LevelPoint> points { 1024 };
    LevelPoint current; // the audio thread's
    std::atomic<double> rate { 44100.0 };
    std::atomic<bool> listening { false };
};

}
