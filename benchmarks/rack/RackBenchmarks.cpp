#include "benchmarks/SoundBenchmark.h"
#include "rack/processor/RackProcessor.h"

namespace Vantor::Rack
{

namespace
{

/** Measures a rack without effects, which runs only its trims and meters. */
void emptyRack (benchmark::State& state)
{
    RackProcessor rack;
    juce::MidiBuffer midi;
    rack.rackParameters.inputTrim = -3.0f;
    rack.rackParameters.outputTrim = 3.0f;
    rack.prepareToPlay (48000.0, 512);
    measureSound (state, 512, [&] (auto& audio) { rack.processBlock (audio, midi); });
}

BENCHMARK (emptyRack);

}

}
