/*
 * Times single sound processors through measureSound, which supplies the noise and runs the loop.
 * Each function builds and sets up its processor first, so that this isn't timed, then passes a
 * lambda that processes one block in place. The lambda refers to the function's local objects,
 * which outlive the call, and the processor keeps its state from block to block as it would in
 * use.
 */
#include "benchmarks/SoundBenchmark.h"
#include "effects/channel-strip/core/ChannelStrip.h"
#include "effects/compressor/core/Compressor.h"
#include "effects/optical-compressor/core/OpticalCompressor.h"
#include "kit/dsp/filters/StereoFilterChain.h"
#include "kit/tube/TubeStage.h"

namespace Vantor
{

namespace
{

constexpr int blockSize = 512;

/** Measures the tube curve that the vintage effects use. */
void tubeStage (benchmark::State& state)
{
    TubeStage stage;
    stage.setCurveType (1);
    stage.setDrive (0.5f);

    measureSound (state, blockSize, [&] (auto& audio) { stage.process (audio.getWritePointer (0), audio.getWritePointer (1), blockSize); });
}

// The argument is the number of sections; comparing 1, 3 and 6 shows what a further section costs.
void filterChain (benchmark::State& state)
{
    StereoFilterChain chain;

    for (std::size_t band = 0; band < static_cast<std::size_t> (state.range (0)); ++band)
        chain.setSection (band, { FilterShape::peak, 48000.0, 100.0f * static_cast<float> (band + 1), 6.0f, 1.0f });

    measureSound (state, blockSize, [&] (auto& audio) { chain.process (audio); });
}

/** The noise is compressed by about 7 dB. */
void modernCompressor (benchmark::State& state)
{
    // The same length goes to prepare and to measureSound, so a block is just as long as the
    // compressor was prepared for.
    const auto length = static_cast<int> (state.range (0));
    Compressor compressor;
    compressor.prepare (48000.0, length, 2);

    CompressorSettings settings;
    settings.gain.thresholdDb = -30.0f;
    settings.gain.ratio = 4.0f;

    measureSound (state, length, [&] (auto& audio) { compressor.process (audio, settings); });
}

void channelStrip (benchmark::State& state)
{
    ChannelStrip strip;
    strip.prepare (48000.0, blockSize, 2);

    ChannelStripSettings settings;
    settings.thresholdDb = -30.0f;
    settings.midDb = 6.0f;
    settings.drive = 5.0f;

    measureSound (state, blockSize, [&] (auto& audio) { strip.process (audio, settings); });
}

void opticalCompressor (benchmark::State& state)
{
    OpticalCompressor compressor;
    compressor.prepare (48000.0, blockSize);

    OpticalCompressorSettings settings;
    settings.peakReduction = 6.0f;
    // A single channel as long as the block, handed over with each call. It is allocated once out
    // here, which keeps the allocation out of the time.
    juce::AudioBuffer<float> reduction (1, blockSize);

    measureSound (state, blockSize, [&] (auto& audio) { compressor.process (audio, reduction, settings); });
}

BENCHMARK (tubeStage);
BENCHMARK (filterChain)->ArgName ("sections")->Arg (1)->Arg (3)->Arg (6);
BENCHMARK (modernCompressor)->ArgName ("blockSize")->Arg (64)->Arg (512);
BENCHMARK (channelStrip);
BENCHMARK (opticalCompressor);

}

}
