#pragma once

#include <algorithm>

namespace Vantor
{

/** Lets moving controls go in steps of 8 samples, or 16 or 32 at higher sample rates. The steps are counted on from block to
    block, so the sound does not depend on the length of the host's blocks. Audio thread.
*/
class ControlSteps
{
public:
    void prepare (double sampleRate) noexcept
    {
        const auto length = sampleRate > 136200.0 ? 32 : (sampleRate > 68100.0 ? 16 : 8);
        prepare (sampleRate, sampleRate / length);
    }

    /** For steps of another length. */
    void prepare (double sampleRate, double stepsPerSecond) noexcept
    {
        stepLength = std::max (1, static_cast<int> (sampleRate / stepsPerSecond + 0.5));
        rate = static_cast<float> (stepsPerSecond);
        reset();
    }

    /** The next block begins with a step. */
    void reset() noexcept { samplesLeft = 0; }

    /** Steps in a second. */
    float getRate() const noexcept { return rate; }

    /** Runs through a block.

        @param update   called before a step: reads the controls, and tells whether they move. When they don't, the next
                        steps are one run with this
        @param process  is given the start and the length of each run
    */
    template <typename Update, typename Process>
    void run (int numSamples, Update&& update, Process&& process) noexcept
    {
        for (int start = 0, length = 0; start < numSamples; start += length)
        {
            const auto rest = numSamples - start;

            if (samplesLeft == 0)
                samplesLeft = stepLength * (update() ? 1 : (rest + stepLength - 1) / stepLength);

            length = std::min (samplesLeft, rest);
            samplesLeft -= length;
            process (start, length);
        }
    }

private:
    int stepLength = 8;
    float rate = 5512.5f;
    int samplesLeft = 0; // of the step that the last block has begun
};

}
