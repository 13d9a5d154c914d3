#pragma once

#include "kit/dsp/LockAndWaitFreeFifo.h"

#include <juce_audio_basics/juce_audio_basics.h>

#include <array>

namespace Vantor
{

/** Carries blocks of audio to a spectrum display.

    There is one block. The audio thread fills it, then it is the window's, which may transform it in place,
    until the window gives it back; meanwhile nothing is collected.
*/
class AnalysisFeed
{
public:
    static constexpr int blockLength = 4096;

    struct Block
    {
        // The upper half is room for the transform.
        std::array<std::array<float, 2 * blockLength>, 2> channels {};
        int numChannels = 0;
    };

    /** Audio thread. Only the first two channels count. */
    void pushAnalyserBlock (const juce::AudioBuffer<float>&) noexcept;

    /** The window's thread: the full block, or nullptr. */
    Block* front() noexcept;

    /** The window's thread: gives the block back. */
    void pop() noexcept;

private:
    Block block;
    int fillIndex = 0;
    LockAndWaitFreeFifo<Block*> fifo { 2 };
};

}
