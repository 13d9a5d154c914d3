/*
 * Interpolates each input sample into a block of factor samples, clips them or limits their slope,
 * and filters the block back down to one sample. The block is scratch space shared by both
 * channels, while sample histories, the slew position and the DC filter belong to a channel. In
 * each frame channel 0 has to come first, because it advances the smoothed gain, bias and output.
 * The sample rate sets the factor, and both filters are designed for that factor.
 */
#include "kit/tube/PolyphaseOversampler.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Vantor
{

namespace
{

constexpr float pi = 3.1415927f;

// The limit at 0 is needed: phase 0 of the upsampling filter lands there exactly at tap 7, and 0 /
// 0 would spoil the whole row.
float sinc (float x) noexcept
{
    return x == 0.0f ? 1.0f : std::sin (x) / x;
}

}

PolyphaseOversampler::PolyphaseOversampler() noexcept
{
    setSampleRate (sampleRate);
}

void PolyphaseOversampler::setSampleRate (float newRate) noexcept
{
    sampleRate = newRate;
    factor = largestFactor;

    // 44.1 kHz keeps 16, 96 kHz is halved once and gets 8, and 192 kHz gets 4, which is the least
    // at any higher rate.
    for (auto rate = newRate; rate > 80000.0f && factor > 4; rate *= 0.5f)
        factor /= 2;

    designUpsamplingFilter();
    designDownsamplingFilter();

    // The exponent keeps the decay per second the same at any rate: at 88.2 kHz the pole is the
    // square root of 0.9998, about 0.9999.
    dcPole = std::pow (0.9998f, 44100.0f / sampleRate);
    smoothingCoefficient = 1.0f - std::pow (0.99f, 44100.0f / sampleRate);
    // The step limit depends on the rate, so it is derived again from the stored amount.
    setSlew (slewAmount);
}

void PolyphaseOversampler::setGainAndOutput (float gain, float output) noexcept
{
    gainTarget = gain;
    outputTarget = output;
}

void PolyphaseOversampler::setSlew (float amount) noexcept
{
    slewAmount = amount;
    maxStep = std::min (2.0f, amount * 44100.0f / sampleRate);
}

void PolyphaseOversampler::designUpsamplingFilter() noexcept
{
    constexpr auto cutoff = 0.9f * pi;
    constexpr auto window = 2.0f * pi / 16.5f;

    for (int phase = 0; phase < factor; ++phase)
    {
        auto& row = upsamplingTaps[static_cast<std::size_t> (phase)];
        const auto t = 1.0f - static_cast<float> (phase) / static_cast<float> (factor);

        for (int k = 0; k < taps; ++k)
        {
            const auto position = t + static_cast<float> (k);
            row[static_cast<std::size_t> (k)] = sinc (cutoff * (position - 8.0f)) * (0.5f - 0.5f * std::cos (window * (position + 0.5f)));
        }

        // Each phase is normalised by itself. Otherwise a constant input would come out with a
        // ripple that repeats with every block.
        const auto sum = std::accumulate (row.begin(), row.end(), 0.0f);

        for (auto& tap : row)
            tap /= sum;
    }
}

void PolyphaseOversampler::designDownsamplingFilter() noexcept
{
    const auto cutoff = 0.96f / static_cast<float> (factor) * pi;

    for (std::size_t j = 0; j < downsamplingTaps.size(); ++j)
    {
        // The filter's centre lies between two samples, hence the half.
        const auto position = static_cast<float> (j) + 0.5f;
        downsamplingTaps[j] = sinc (position * cutoff) * (0.5f + 0.5f * std::cos (position * pi / 32.25f));
    }

    const auto sum = std::accumulate (downsamplingTaps.begin(), downsamplingTaps.end(), 0.0f);
    // The downsampler applies each tap to a pair of samples and the first tap to two pairs, so the
    // gain for a constant signal is twice this sum plus twice the first tap.
    const auto scale = (factor <= 10 ? 0.39f : 0.44f) / sum;

    for (auto& tap : downsamplingTaps)
        tap *= scale;
}

void PolyphaseOversampler::smoothTargets() noexcept
{
    // Each step covers a fixed share of the remaining distance. At 44.1 kHz, a move from 0 to 1
    // goes 0.01, 0.0199 and so on.
    gainSmoothed += (gainTarget - gainSmoothed) * smoothingCoefficient;
    biasSmoothed += (biasTarget - biasSmoothed) * smoothingCoefficient;
    outputSmoothed += (outputTarget - outputSmoothed) * smoothingCoefficient;
}

void PolyphaseOversampler::upsample (Channel& channel, float x) noexcept
{
    // The newest sample enters the taps with the next call.
    for (int phase = 0; phase < factor; ++phase)
    {
        // Phase 0 is centred on the input 9 places back, and later phases move towards the one 8
        // places back.
        const auto& row = upsamplingTaps[static_cast<std::size_t> (phase)];
        auto sum = 0.0f;

        for (int k = 0; k < taps; ++k)
            sum += row[static_cast<std::size_t> (k)] * channel.input.before (taps - k);

        block[static_cast<std::size_t> (phase)] = sum;
    }

    channel.input.push (x);
}

float PolyphaseOversampler::downsample (Channel& channel) noexcept
{
    auto& ring = channel.oversampled;

    for (int i = 0; i < factor; ++i)
        ring.push (block[static_cast<std::size_t> (i)]);

    // The first tap serves the two innermost pairs: the filter spans 66 samples with 32 taps.
    auto sum = downsamplingTaps[0] * (ring.before (33) + ring.before (32));

    for (int m = 1; m <= 32; ++m)
        sum += downsamplingTaps[static_cast<std::size_t> (m - 1)] * (ring.before (33 + m) + ring.before (32 - m));

    return sum;
}

float PolyphaseOversampler::removeDc (Channel& channel, float x) const noexcept
{
    // A constant input cancels in the difference, and what is left fades by dcPole: a step to 1
    // gives 1, 0.9998, 0.9996.
    const auto y = x - channel.dcPreviousInput + dcPole * channel.dcPreviousOutput;
    channel.dcPreviousInput = x;
    channel.dcPreviousOutput = y;
    return y;
}

float PolyphaseOversampler::processClipped (int channelNumber, float x) noexcept
{
    if (channelNumber == 0)
        smoothTargets();

    auto& channel = channelFor (channelNumber);
    // The bias makes the clipping lopsided: with a gain of 2 and a bias of 0.25, a steady 0.5
    // becomes 1.25 and is clipped, but -0.5 becomes -0.75 and is not. removeDc takes out the
    // resulting offset.
    upsample (channel, gainSmoothed * x + biasSmoothed);

    for (int i = 0; i < factor; ++i)
    {
        auto& sample = block[static_cast<std::size_t> (i)];
        sample = std::clamp (sample, -1.0f, 1.0f);
    }

    return removeDc (channel, downsample (channel) * outputSmoothed);
}

float PolyphaseOversampler::processSlewLimited (int channelNumber, float x) noexcept
{
    // Gain, bias and output are not used here, but they keep moving to their targets, so a later
    // switch to clipping finds them up to date.
    if (channelNumber == 0)
        smoothTargets();

    auto& channel = channelFor (channelNumber);
    upsample (channel, x);

    for (int i = 0; i < factor; ++i)
    {
        auto& sample = block[static_cast<std::size_t> (i)];
        // The last value carries over between blocks. With a maxStep of 0.1, a jump from 0 to 0.35
        // gives 0.1, 0.2, 0.3, 0.35.
        channel.slewLast += std::clamp (sample - channel.slewLast, -maxStep, maxStep);
        sample = channel.slewLast;
    }

    return removeDc (channel, downsample (channel));
}

void PolyphaseOversampler::reset() noexcept
{
    // The smoothed gain, bias and output stay, so they don't ramp again.
    channels = {};
}

bool PolyphaseOversampler::isFinite() const noexcept
{
    return std::all_of (channels.begin(), channels.end(), [] (const Channel& channel) {
        // One NaN or infinity makes the whole sum non-finite, so a single test covers all terms.
        const auto sum = std::accumulate (channel.input.samples.begin(), channel.input.samples.end(), channel.dcPreviousOutput + channel.slewLast);
        return std::isfinite (std::accumulate (channel.oversampled.samples.begin(), channel.oversampled.samples.end(), sum));
    });
}

}
