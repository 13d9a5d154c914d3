#pragma once

#include "effects/channel-strip/ChannelStripParameters.h"
#include "effects/channel-strip/core/ChannelStrip.h"
#include "kit/effect/EffectSound.h"
#include "kit/effect/HostLink.h"

#include <atomic>

namespace Vantor
{

class VantorChannelStripAudioProcessor;

/** Runs the channel strip with the values of the parameters. */
class ChannelStripSound final : public EffectSound
{
public:
    /** The sound raises gainReductionPeak to the gain reduction in dB; the meter that shows it resets it to 0. */
    ChannelStripSound (ChannelStripParameters&, const HostLink&, std::atomic<float>& gainReductionPeak);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void reset() noexcept override;
    void forgetSignal() noexcept override;
    void beginBlock() noexcept override;
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    ChannelStripParameters& parameters;
    const HostLink& hostLink;
    std::atomic<float>& gainReductionPeak;
    juce::LinearSmoothedValue<float> driveLowPass { 20000.0f };
    ChannelStripSettings settings;
    ChannelStrip strip;
};

std::unique_ptr<EffectSound> makeSound (VantorChannelStripAudioProcessor&);

}
