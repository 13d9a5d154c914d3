#pragma once

#include <array>
#include <cstdint>

namespace Vantor
{

/** Runs a hard clip or a slew limit at a multiple of the sample rate, for a stereo pair, and removes the DC offset from
    the result.

    The factor follows the sample rate: 16, 8 or 4. The signal is delayed by 8 + 32.5 / factor samples. Gain, bias and
    output of the clip are smoothed, one step with each sample of channel 0; channel 1 uses them as channel 0 left them.
    Channels beyond 0 share the second channel's state. Audio thread only.
*/
class PolyphaseOversampler
{
public:
    PolyphaseOversampler() noexcept;

    /** Recomputes both filters and keeps their state. */
    void setSampleRate (float newRate) noexcept;

    void setBias (float bias) noexcept { biasTarget = bias; }
    void setGainAndOutput (float gain, float output) noexcept;

    /** Limits each step between oversampled samples; the amount is for 44.1 kHz. */
    void setSlew (float amount) noexcept;

    float processClipped (int channel, float x) noexcept;
    float processSlewLimited (int channel, float x) noexcept;

    void reset() noexcept;
    bool isFinite() const noexcept;

    int getFactor() const noexcept { return factor; }
    float getSampleRate() const noexcept { return sampleRate; }

private:
    /** The last 256 samples of a channel. Its 8-bit position wraps by itself. */
    struct Ring
    {
        std::array<float, 256> samples {};
        std::uint8_t next = 0;

        void push (float x) noexcept { samples[next++] = x; }
        float before (int places) const noexcept { return samples[static_cast<std::uint8_t> (next - places)]; }
    };

    struct Channel
    {
        Ring input, oversampled;
        float dcPreviousInput = 0.0f, dcPreviousOutput = 0.0f;
        float slewLast = 0.0f;
    };

    static constexpr int taps = 16;
    static constexpr int largestFactor = 16;

    Channel& channelFor (int channel) noexcept { return channels[channel == 0 ? 0 : 1]; }

    void designUpsamplingFilter() noexcept;
    void designDownsamplingFilter() noexcept;
    void smoothTargets() noexcept;

    void upsample (Channel&, float x) noexcept;
    float downsample (Channel&) noexcept;
    float removeDc (Channel&, float x) const noexcept;

    std::array<std::array<float, taps>, largestFactor> upsamplingTaps {};
    std::array<float, 32> downsamplingTaps {};
    std::array<float, largestFactor> block {};
    std::array<Channel, 2> channels;

    int factor = largestFactor;
    float sampleRate = 44100.0f;
    float biasTarget = 0.0f, gainTarget = 1.0f, outputTarget = 1.0f;
    float biasSmoothed = 0.0f, gainSmoothed = 1.0f, outputSmoothed = 1.0f;
    float smoothingCoefficient = 0.01f;
    float dcPole = 0.9998f;
    float slewAmount = 1.0f;
    float maxStep = 1.0f;
};

}
