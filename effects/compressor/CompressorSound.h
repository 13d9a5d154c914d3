/*
 * Declares the sound that the compressor's processor plays through, and the function that makes
 * it, which the plug-in's entry passes to the processor.
 */
#pragma once

#include "effects/compressor/BrannicParameters.h"
#include "effects/compressor/core/Compressor.h"
#include "kit/effect/EffectSound.h"

namespace Vantor
{

class BrannicAudioProcessor;

/** Runs the compressor with the values of the parameters. */
class CompressorSound final : public EffectSound
{
public:
    CompressorSound (BrannicParameters&, LevelFeed&, AnalysisFeed&);

    void prepare (double sampleRate, int maximumBlockSize, int numChannels) override;
    void reset() noexcept override { compressor.reset(); }
    void forgetSignal() noexcept override { compressor.forgetSignal(); }
    void process (juce::AudioBuffer<float>&) noexcept override;

private:
    void readOutput() noexcept;

    // Each of these advances its parameters' ramps by one step.
    void readSideChain() noexcept;
    void readGain() noexcept;
    bool isGainMoving() noexcept;

    BrannicParameters& parameters;
    Compressor compressor;
    // Kept between blocks, since process() may run without reading the parameters.
    CompressorSettings settings;
    double currentSampleRate = 44100.0;
};

// The processor's class is only declared above, so this header doesn't need its definition.
std::unique_ptr<EffectSound> makeSound (BrannicAudioProcessor&);

}
