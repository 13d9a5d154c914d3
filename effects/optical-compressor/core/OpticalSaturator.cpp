/*
 * Saturates audio with an inverse hyperbolic sine between two pairs of shelves. The first pair
 * lifts the lows and lowers the highs, and the second undoes this, so quiet signals pass nearly
 * unchanged while loud lows bend most. Each channel has its own clipping limit, which carries over
 * from block to block until reset.
 */
#include "effects/optical-compressor/core/OpticalSaturator.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

std::array<FilterSettings, 4> OpticalSaturator::getShelves (double sampleRate) noexcept
{
    const auto lowShelf = [sampleRate] (float gainDb) { return FilterSettings { FilterShape::lowShelf, sampleRate, 1000.0f, gainDb, 0.4f }; };
    const auto highShelf = [sampleRate] (float gainDb) { return FilterSettings { FilterShape::highShelf, sampleRate, 2000.0f, gainDb, 0.2f }; };

    return { lowShelf (6.0f), highShelf (-12.0f), lowShelf (-6.0f), highShelf (12.0f) };
}

void OpticalSaturator::setSampleRate (double sampleRate) noexcept
{
    const auto shelves = getShelves (sampleRate);

    for (std::size_t i = 0; i < 2; ++i)
    {
        before.setSection (i, shelves[i]);
        // The last two shelves mirror the first two with opposite gains.
        after.setSection (i, shelves[i + 2]);
    }
}

void OpticalSaturator::reset() noexcept
{
    before.reset();
    after.reset();
    limits.fill (highestLimit);
}

bool OpticalSaturator::process (juce::AudioBuffer<float>& audio) noexcept
{
    constexpr auto lowestLimit = 6.0f, sag = 0.001f; // the supply gives way while it clips
    constexpr auto bias = 0.05f, offset = 0.0499976873f;

    if (! before.process (audio))
        return false;

    for (int channel = 0; channel < audio.getNumChannels(); ++channel)
    {
        auto* samples = audio.getWritePointer (channel);
        auto& limit = limits[static_cast<std::size_t> (channel)];

        for (int i = 0; i < audio.getNumSamples(); ++i)
        {
            const auto clipped = std::clamp (samples[i], -limit, limit);
            // A clipped sample lowers the limit for the next one, so 1000 in a row bring it from 7
            // to 6. The first sample that fits restores it to 7.
            limit = clipped == samples[i] ? highestLimit : std::max (lowestLimit, limit - sag);

            const auto z = (clipped + bias) / 3.0f;
            // The bias makes the curve uneven: 7 becomes about 4.72 and -7 about -4.78. The offset
            // is the curve's value for silence, so that zero stays zero.
            samples[i] = 3.0f * std::log (z + std::sqrt (z * z + 1.0f)) - offset;
        }
    }

    return after.process (audio);
}

}
