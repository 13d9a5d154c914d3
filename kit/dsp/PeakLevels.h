#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>
#include <atomic>

namespace Vantor
{

/** The highest levels since somebody last looked, of the left and right channel. */
class PeakLevels
{
public:
    /** Audio thread. */
    void raise (const juce::AudioBuffer<float>&, int numChannels) noexcept;

    /** Any thread: the level of the channel (0 or 1), which starts again from silence. */
    float take (int channel) noexcept { return levels[static_cast<size_t> (channel)].exchange (0.0f); }

private:
    std::array<std::atomic<float>, 2> levels {};
};

}
