/*
 * Colours the compressor's output in three steps: shelves that tilt the signal towards the lows, a
 * clip followed by a soft curve, and the opposite shelves that level it again. Clip and curve are
 * separate passes, because the clipping limit depends on the sample before, while the curve treats
 * each sample alone and can be vectorised. The filters and the limits carry over between blocks
 * until reset.
 */
#include "effects/optical-compressor/core/OutputStage.h"

#include "kit/dsp/Decibels.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Vantor
{

namespace
{

/** The natural logarithm to single precision, in a form that vectorises. */
float logarithm (float value) noexcept
{
    const auto [exponent, mantissa] = splitOctaves (value);
    // With s = (m - 1) / (m + 1), ln m equals 2 x (s + s^3 / 3 + s^5 / 5 + ...), which converges
    // quickly for a mantissa near 1. The value must be positive.
    const auto s = (mantissa - 1.0f) / (mantissa + 1.0f), square = s * s;
    const auto series = 2.0f + square * (2.0f / 3.0f + square * (2.0f / 5.0f + square * (2.0f / 7.0f)));
    return exponent * std::numbers::ln2_v<float> + s * series;
}

}

std::array<FilterSettings, 4> OutputStage::getShelves (double sampleRate) noexcept
{
    return { { { .shape = FilterShape::lowShelf, .sampleRate = sampleRate, .frequencyHz = 1000.0f, .gainDb = 6.0f, .q = 0.4f },
               { .shape = FilterShape::highShelf, .sampleRate = sampleRate, .frequencyHz = 2000.0f, .gainDb = -12.0f, .q = 0.2f },
               { .shape = FilterShape::lowShelf, .sampleRate = sampleRate, .frequencyHz = 1000.0f, .gainDb = -6.0f, .q = 0.4f },
               { .shape = FilterShape::highShelf, .sampleRate = sampleRate, .frequencyHz = 2000.0f, .gainDb = 12.0f, .q = 0.2f } } };
}

void OutputStage::setSampleRate (double sampleRate) noexcept
{
    const auto shelves = getShelves (sampleRate);

    for (std::size_t i = 0; i < 2; ++i)
    {
        before.setSection (i, shelves[i]);
        // Sections 0 and 1 take shelves 2 and 3, whose gains of -6 and +12 dB cancel the first
        // pair.
        after.setSection (i, shelves[i + 2]);
    }
}

void OutputStage::reset() noexcept
{
    before.reset();
    after.reset();
    limits.fill (highestLimit);
}

void OutputStage::clip (float* samples, int numSamples, float& limit) noexcept
{
    constexpr auto lowestLimit = 6.0f, sag = 0.001f; // the power supply sags while the stage clips

    // The limit stays between 6 and 7, so a block within 6 cannot clip. The loop would leave its
    // samples alone and set the limit back to 7, so it can be skipped.
    if (const auto range = juce::FloatVectorOperations::findMinAndMax (samples, numSamples);
        range.getStart() >= -lowestLimit && range.getEnd() <= lowestLimit)
    {
        limit = highestLimit;
        return;
    }

    for (int i = 0; i < numSamples; ++i)
    {
        const auto clipped = std::clamp (samples[i], -limit, limit);
        limit = clipped == samples[i] ? highestLimit : std::max (lowestLimit, limit - sag);
        samples[i] = clipped;
    }
}

bool OutputStage::process (juce::AudioBuffer<float>& audio) noexcept
{
    constexpr auto bias = 0.05f, offset = 0.0499976873f;
    const auto numSamples = audio.getNumSamples();

    // Stops before the clip, so that non-finite samples reach neither the limits nor the curve.
    if (! before.process (audio))
        return false;

    for (int channel = 0; channel < audio.getNumChannels(); ++channel)
    {
        auto* samples = audio.getWritePointer (channel);
        clip (samples, numSamples, limits[static_cast<std::size_t> (channel)]);

        for (int i = 0; i < numSamples; ++i)
        {
            const auto z = (samples[i] + bias) / 3.0f;
            // Clipping to 7 keeps the logarithm's argument between about 0.2 and 4.9. The offset
            // takes away what the bias adds at silence, so that no constant level remains.
            samples[i] = 3.0f * logarithm (z + std::sqrt (z * z + 1.0f)) - offset;
        }
    }

    return after.process (audio);
}

}
