#include "effects/optical-compressor/core/OpticalSaturator.h"

#include <algorithm>
#include <cmath>

namespace Vantor
{

void OpticalSaturator::setSampleRate (double sampleRate) noexcept
{
    const auto shelf = [sampleRate] (FilterShape shape, float frequency, float gainDb, float slope) { return FilterSettings { shape, sampleRate, frequency, gainDb, slope }; };

    before.setSection (0, shelf (FilterShape::lowShelf, 1000.0f, 6.0f, 0.4f));
    before.setSection (1, shelf (FilterShape::highShelf, 2000.0f, -12.0f, 0.2f));
    after.setSection (0, shelf (FilterShape::lowShelf, 1000.0f, -6.0f, 0.4f));
    after.setSection (1, shelf (FilterShape::highShelf, 2000.0f, 12.0f, 0.2f));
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
            limit = clipped == samples[i] ? highestLimit : std::max (lowestLimit, limit - sag);

            const auto z = (clipped + bias) / 3.0f;
            samples[i] = 3.0f * std::log (z + std::sqrt (z * z + 1.0f)) - offset;
        }
    }

    return after.process (audio);
}

}
