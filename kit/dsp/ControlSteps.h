#pragma once

#include <algorithm>

namespace Vantor
{

/** Divides audio blocks into control steps of 8 samples, or 16 or 32 at higher sample rates, in which moving parameters
    are read. Steps continue across blocks, so the sound doesn't depend on the DAW's block size. Audio thread.
*/
class ControlSteps
{
public:
    void prepare (double sampleRate) noexcept
    {
        const auto length = sampleRate > 136200.0 ? 32 : (sampleRate > 68100.0 ? 16 : 8);
        prepare (sampleRate, sampleRate / length);
    }

    /** Prepares for a control rate other than the default. */
    void prepare (double sampleRate, double stepsPerSecond) noexcept
    {
        stepLength = std::max (1, static_cast<int> (sampleRate / stepsPerSecond + 0.5));
        rate = static_cast<float> (stepsPerSecond);
        reset();
    }

    /** Makes the next block begin with a new step. */
    void reset() noexcept { samplesLeft = 0; }

    /** Returns the number of steps per second. */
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
    int samplesLeft = 0; // samples remaining of the step that began in the previous block
};

}
