#pragma once

#include "effects/channel-strip/ChannelStripParameters.h"
#include "kit/effect/EffectProcessor.h"

#include <atomic>

namespace Vantor
{

/** The channel strip as a plug-in. */
class VantorChannelStripAudioProcessor final : public EffectProcessor
{
public:
    VantorChannelStripAudioProcessor (EffectBuild, SoundMaker<VantorChannelStripAudioProcessor>);
    ~VantorChannelStripAudioProcessor() override;

    juce::AudioProcessorEditor* createEditor() override;

    /** In a print rack, the interface reports the gain reduction of its own compressor. */
    void meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings) override;

    ChannelStripParameters parameters { parameterState };

    /** The largest gain reduction in dB since the meter last set it back to 0. Any thread. */
    std::atomic<float> gainReductionPeak { 0.0f };
};

}
