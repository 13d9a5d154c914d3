#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <atomic>
#include <vector>

namespace Vantor
{

/** How a meter measures the level of a block. */
enum class MeterMode
{
    lastSample, // does not fall by itself
    peak, // falls by 12 dB a second
    averaging // a slow two-stage average; falls by 5 dB a second
};

/** Follows the level of each channel in dB, falling steadily, and holds its peaks.

    One thread pushes audio; another may read the levels meanwhile, and calls advance from its timer so that they go on
    falling when no audio arrives. NaN levels count as the floor.
*/
class MeterBallistics
{
public:
    static constexpr float floorDb = -200.0f;

    explicit MeterBallistics (int numChannels);

    /** Resets the meter with this many channels. No other thread may be using it. */
    void setNumChannels (int newNumChannels);
    int getNumChannels() const noexcept { return static_cast<int> (channels.size()); }

    // Any thread may change these settings at any time.
    void setMode (MeterMode) noexcept;
    void setTimeConstant (float fallDbPerSecond) noexcept; // a negative rate selects the mode's default
    void setSampleRate (double newSampleRate) noexcept; // keeps the fall rate in dB per second
    void setLinear (bool levelsAreSampleValues) noexcept;
    void setAttackTime (float seconds) noexcept;
    void setPeakHold (float seconds) noexcept;
    void setPeakHoldEnabled (bool) noexcept;

    bool isLinear() const noexcept { return linear; }

    /** Return the channel's level and its held peak, or floorDb if the channel doesn't exist. */
    float getLevel (int channel) const noexcept;
    float getHeldPeak (int channel) const noexcept;

    void reset() noexcept;
    void resetHeldPeaks() noexcept;

    /** Measures a block. Only channels that both the block and the meter have are used. */
    void pushBuffer (const juce::AudioBuffer<float>&) noexcept;
    void pushChannels (const float* const* data, int numChannels, int numSamples) noexcept;

    /** Measures a block of which only the peak is known. The peak is used as given, whatever the mode. */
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

    /** Level and held peak share one atomic, so that advance can detect audio that was pushed while it was computing. */
    struct MeterChannel
    {
        std::atomic<Levels> levels { Levels() };
        std::atomic<int> samplesHeld { 0 };
        float stage1 = 0.0f, stage2 = 0.0f; // the two smoothing stages of the averaging mode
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
