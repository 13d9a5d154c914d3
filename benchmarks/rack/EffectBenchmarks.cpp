#include "benchmarks/SoundBenchmark.h"
#include "effects/compressor/BrannicAudioProcessor.h"
#include "effects/compressor/CompressorSound.h"
#include "effects/modern-eq/SelvaneAudioProcessor.h"
#include "effects/modern-eq/SelvaneSound.h"
#include "effects/optical-compressor/Vell5cAudioProcessor.h"
#include "effects/optical-compressor/Vell5cSound.h"
#include "effects/tube-midrange-eq/Kln4AudioProcessor.h"
#include "effects/tube-midrange-eq/Kln4Sound.h"
#include "effects/tube-program-eq/Rtv2cAudioProcessor.h"
#include "effects/tube-program-eq/Rtv2cSound.h"
#include "rack/effects/CreateEffect.h"
#include "rack/effects/FXIdentifier.h"

#include <map>

namespace Vantor::Rack
{

namespace
{

constexpr int blockSize = 512;

/** These values are set in every effect that has a parameter of the name. Nothing moves during the measurement. */
const std::map<juce::String, float> settings {
    { "Threshold", -30.0f },
    { "Peak Reduction", 6.0f },
    { "Low Boost", 5.0f },
    { "High Boost", 5.0f },
    { "Low Shelf/Peak Gain", 3.0f },
    { "Peak/Notch 1 Gain", -3.0f },
    { "Peak/Notch 2 Gain", 3.0f },
    { "High Shelf/Peak Gain", 3.0f },
};

void measureEffect (benchmark::State& state, juce::AudioProcessor& effect)
{
    juce::MidiBuffer midi;
    measureSound (state, blockSize, [&] (auto& audio) { effect.processBlock (audio, midi); });
}

template <typename Processor>
void asPlugin (benchmark::State& state)
{
    Processor effect ({ .name = "Benchmark" }, makeSound);

    for (auto* parameter : effect.getParameters())
        if (const auto setting = settings.find (parameter->getName (100)); setting != settings.end())
            parameter->setValue (parameter->getValueForText (juce::String (setting->second)));

    effect.prepareToPlay (48000.0, blockSize);
    measureEffect (state, effect);
}

template <int identifier>
void inRack (benchmark::State& state)
{
    const auto effect = createEffect (identifier);

    for (const auto& parameter : effect->getEffectParameters())
        if (const auto setting = settings.find (parameter->name); setting != settings.end())
            parameter->startAt (setting->second);

    effect->prepareEffect (48000.0, blockSize, 2);
    measureEffect (state, *effect);
}

BENCHMARK (asPlugin<SelvaneAudioProcessor>);
BENCHMARK (inRack<FXIdentifier::modernEq>);
BENCHMARK (asPlugin<BrannicAudioProcessor>);
BENCHMARK (inRack<FXIdentifier::modernCompressor>);
BENCHMARK (asPlugin<Vell5cAudioProcessor>);
BENCHMARK (inRack<FXIdentifier::opticalCompressor>);
BENCHMARK (asPlugin<Rtv2cAudioProcessor>);
BENCHMARK (inRack<FXIdentifier::tubeProgramEq>);
BENCHMARK (asPlugin<Kln4AudioProcessor>);
BENCHMARK (inRack<FXIdentifier::tubeMidrangeEq>);

}

}
