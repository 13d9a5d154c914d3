/*
 * Condenses audio into points of peak levels and lowest gain, and queues them for the reader. An
 * unfinished point stays in current between blocks, so one point may span several blocks and one
 * block may finish several points.
 */
#include "kit/dsp/feeds/LevelFeed.h"

#include <algorithm>

namespace Vantor
{

void LevelFeed::prepare (double sampleRate) noexcept
{
    rate = sampleRate;
    current = {};
}

void LevelFeed::pushBuffers (const juce::AudioBuffer<float>& input, const juce::AudioBuffer<float>& output, const float* gainDb) noexcept
{
    if (! listening)
        return;

    const auto pointLength = samplesPerPoint();
    const auto numSamples = input.getNumSamples();

    for (int start = 0; start < numSamples;)
    {
        // With 200 of 256 samples collected, a block of 512 is split into 56, 256 and 200. Taking
        // at least one sample keeps the loop advancing.
        const auto length = std::min (numSamples - start, std::max (1, pointLength - current.numSamples));

        current.inputPeak = std::max (current.inputPeak, input.getMagnitude (start, length));
        current.outputPeak = std::max (current.outputPeak, output.getMagnitude (start, length));
        current.gainDb = std::min (current.gainDb, juce::FloatVectorOperations::findMinimum (gainDb + start, length));
        current.numSamples += length;
        start += length;

        if (current.numSamples >= pointLength)
        {
            points.push (current);
            current = {};
        }
    }
}

void LevelFeed::setListening (bool shouldListen) noexcept
{
    // Emptied before listening is set, while pushBuffers() still returns early.
    if (shouldListen && ! listening)
        while (points.front() != nullptr)
            points.pop();

    listening = shouldListen;
}

bool LevelFeed::pull (LevelPoint& point) noexcept
{
    const auto* next = points.front();

    if (next == nullptr)
        return false;

    // Copied before pop(), which frees the place for a new point.
    point = *next;
    points.pop();
    return true;
}

int LevelFeed::samplesPerPoint() const noexcept
{
    const auto hz = rate.load();
    // 256 samples at 48 kHz and 512 at 96 kHz both last 5.3 ms.
    return hz <= 48000.0 ? 256 : hz <= 96000.0 ? 512
                                               : 1024;
}

}
