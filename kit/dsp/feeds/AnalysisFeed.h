#pragma once

#include "kit/dsp/feeds/LockAndWaitFreeFifo.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

/** Carries blocks of audio to a spectrum display.

    There is a single block. The audio thread fills it and hands it to the window, which may transform it in place. No
    audio is collected until the window gives the block back.
*/
class AnalysisFeed
{
public:
    static constexpr int blockLength = 4096;

    struct Block
    {
        // The upper half of each array is working space for the FFT.
        std::array<std::array<float, 2 * blockLength>, 2> channels {};
        int numChannels = 0;
    };

    /** Audio thread. Only the first two channels count. */
    void pushAnalyserBlock (const juce::AudioBuffer<float>&) noexcept;

    /** Message thread: returns the filled block, or nullptr. */
    Block* front() noexcept;

    /** Message thread: gives the block back to the audio thread. */
    void pop() noexcept;

private:
    Block block;
    int fillIndex = 0;
    LockAndWaitFreeFifo<Block*> fifo { 2 };
};

}
