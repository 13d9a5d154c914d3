#pragma once

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>
#include <atomic>

namespace Vantor
{

/** The peak levels of the left and right channel since they were last read. */
class PeakLevels
{
public:
    /** Audio thread. */
    void raise (const juce::AudioBuffer<float>&, int numChannels) noexcept;

    /** Any thread: returns the peak of channel 0 or 1, and resets it to silence. */
    float take (int channel) noexcept { return levels[static_cast<size_t> (channel)].exchange (0.0f); }

private:
    std::array<std::atomic<float>, 2> levels {};
};

}
