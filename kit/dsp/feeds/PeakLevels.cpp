/*
 * Folds each block's peaks into two atomics, which a reader empties by exchanging them for zero.
 */
#include "kit/dsp/feeds/PeakLevels.h"

#include <algorithm>

namespace Vantor
{

void PeakLevels::raise (const juce::AudioBuffer<float>& buffer, int numChannels) noexcept
{
    for (int channel = 0; channel < std::min ({ numChannels, buffer.getNumChannels(), 2 }); ++channel)
    {
        const auto level = buffer.getMagnitude (channel, 0, buffer.getNumSamples());
        auto& highest = levels[static_cast<size_t> (channel)];

        // A failed exchange reloads known, so a peak that was taken meanwhile is compared afresh.
        for (auto known = highest.load(); level > known && ! highest.compare_exchange_weak (known, level);)
        {
        }
    }
}

}
