#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>
#include <vector>

namespace Vantor
{

/** What a meter takes as the level of a block. */
enum class MeterMode
{
    lastSample, // does not fall by itself
    peak, // falls by 12 dB a second
    averaging // a slow two-stage average; falls by 5 dB a second
};

/** Follows the level of each channel in dB, falling steadily, and holds its peaks.

    One thread pushes audio; another may read the levels meanwhile, and calls advance from its timer
    so that they go on falling when no audio arrives. Levels that are no number count as the floor.
*/
class MeterBallistics
{
public:
    static constexpr float floorDb = -200.0f;

    explicit MeterBallistics (int numChannels);

    /** Starts anew with this many channels. Nobody may be pushing or reading. */
    void setNumChannels (int newNumChannels);
    int getNumChannels() const noexcept { return static_cast<int> (channels.size()); }

    // Any thread may change these settings at any time.
    void setMode (MeterMode) noexcept;
    void setTimeConstant (float fallDbPerSecond) noexcept; // negative: the mode's own
    void setSampleRate (double newSampleRate) noexcept; // the fall in a second stays
    void setLinear (bool levelsAreSampleValues) noexcept;
    void setAttackTime (float seconds) noexcept;
    void setPeakHold (float seconds) noexcept;
    void setPeakHoldEnabled (bool) noexcept;

    bool isLinear() const noexcept { return linear; }

    /** The channel's level, and its held peak. A channel that does not exist reads the floor. */
    float getLevel (int channel) const noexcept;
    float getHeldPeak (int channel) const noexcept;

    void reset() noexcept;
    void resetHeldPeaks() noexcept;

    /** Measures a block. Channels that only one side has are left alone. */
    void pushBuffer (const juce::AudioBuffer<float>&) noexcept;
    void pushChannels (const float* const* data, int numChannels, int numSamples) noexcept;

    /** The same for a block of which only the peak is known. It counts as it is, whatever the mode measures. */
    void pushPeak (int channel, float magnitude, int numSamples) noexcept;

    /** Lets the levels fall as in silence, unless audio was pushed since the last call. */
    void advance (int elapsedMs) noexcept;

private:
    struct Levels
    {
        float level = floorDb;
        float held = floorDb;
    };

    struct State
    {
        Levels levels;
        int samplesHeld = 0;
    };

    /** Level and held peak are one atomic: whoever lets them fall sees whether audio came in between. */
    struct MeterChannel
    {
        std::atomic<Levels> levels { Levels() };
        std::atomic<int> samplesHeld { 0 };
        float stage1 = 0.0f, stage2 = 0.0f; // of the average
    };

    struct Settings
    {
        MeterMode mode;
        bool linear;
        float fallPerSample, attackSamples, holdSamples;
        bool holds;
    };

    Settings currentSettings() const noexcept;
    float fallRate() const noexcept;
    float measure (MeterChannel&, const float* samples, int numSamples, const Settings&) const noexcept;
    static State follow (const State&, float measured, int numSamples, const Settings&) noexcept;
    static void update (MeterChannel&, float measured, int numSamples, const Settings&) noexcept;
    Levels levelsOf (int channel) const noexcept;

    std::vector<MeterChannel> channels;
    std::atomic<MeterMode> mode { MeterMode::lastSample };
    std::atomic<bool> linear { false };
    std::atomic<float> timeConstant { -1.0f };
    std::atomic<float> attackTime { 0.0f };
    std::atomic<float> sampleRate { 44100.0f };
    std::atomic<bool> peakHoldEnabled { true };
    std::atomic<float> peakHoldSeconds { 3.0f };
    std::atomic<bool> pushedSinceAdvance { true };

    JUCE_DECLARE_NON_COPYABLE (MeterBallistics)
};

}
