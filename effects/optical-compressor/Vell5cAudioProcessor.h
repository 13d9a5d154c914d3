#pragma once

#include "effects/optical-compressor/Vell5cParameters.h"
#include "kit/displays/MeterBallistics.h"
#include "kit/effect/EffectProcessor.h"

namespace Vantor
{

/** The optical compressor as a plug-in. */
class Vell5cAudioProcessor final : public EffectProcessor
{
public:
    Vell5cAudioProcessor (EffectBuild, SoundMaker<Vell5cAudioProcessor>);
    ~Vell5cAudioProcessor() override;

    juce::AudioProcessorEditor* createEditor() override;

    /** The Print build shows what the interface's compressor does. */
    void meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings) override;

    Vell5cParameters parameters { parameterState };

    /** What the needle shows, in dB. */
    MeterBallistics meter { 2 };
};

}
