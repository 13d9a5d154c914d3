/*
 * Runs an optical compressor in short steps and feeds a needle meter with either its output or its
 * gain reduction. At each step the parameters move on, and the settings are read again only if
 * something moved or a refresh was forced. The gain reduction of the whole block is collected in
 * reductionDb, so that the meter can be fed once after the last step. The export uses the same
 * readSettings with the displayed values, and writes curve, timing and filters in a fixed order.
 */
#include "rack/effects/compressors/VintageCompProcessor.h"

#include "rack/effects/CoefficientBlock.h"
#include "rack/effects/ParameterValues.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

using Index = VintageCompProcessor::ParameterIndex;

// The caller chooses the set of values: processed ones for the audio, displayed ones for the
// export.
OpticalCompressorSettings readSettings (const ParameterValues& values) noexcept
{
    return { .makeupGain = opticalMakeupGain (values[Index::gain]),
             .peakReduction = values[Index::peakReduction],
             .isLimiter = values.isOn (Index::limiterMode),
             .contour = values[Index::contour],
             .highPassHz = values[Index::highPassFrequency],
             .wet = values[Index::mix],
             .listensToSideChain = values.isOn (Index::sideChainListen) };
}

// The literals in the blocks below are constants of the DSP's program.

void addCurve (CoefficientBlock& block, const OpticalCurve& curve)
{
    constexpr auto knee = OpticalCurve::kneeWidthDb;

    block.add ({ 8.6858892f, OpticalCurve::lowestLevelDb });
    // Threshold, then the upper and lower edge of the knee. With a threshold of -20 dB and a knee
    // of 6 dB these are -20, -17 and -23.
    block.add ({ curve.thresholdDb, curve.thresholdDb + knee / 2.0f, curve.thresholdDb - knee / 2.0f });
    block.add ({ curve.isLimiter ? 1.0f : 0.0f, curve.kneeFactor, curve.thresholdDb * curve.ratio - curve.thresholdDb, knee, 4.0f });
    block.add ({ -500.0f * curve.limiterDepth, curve.knob, curve.limiterFloor, curve.limiterSlope });
    block.add ({ curve.ratio, OpticalCurve::largestReductionDb });
}

/** The sample rate is 0 if the effect is not prepared. */
void addTiming (CoefficientBlock& block, double sampleRate)
{
    const auto isPrepared = sampleRate > 0.0;
    // Without a sample rate no timing can be computed, so the defaults stand in, with a fixed slow
    // fall.
    const auto timing = isPrepared ? OpticalTiming::at (sampleRate) : OpticalTiming { .slowFall = 0.9999782f };

    block.add ({ timing.slowFall, 0.460517f, 0.5f, 0.005f, 44100.0f, -2.1972246f });

    // Each row holds the factors of one smoothing filter: a fall of 0.9 gives 0.9, 0.1 and -0.9.
    // The unprepared case writes zeros instead of leaving the rows out, which keeps the later
    // values in their places.
    for (const auto fall : { timing.quickFall, timing.slowFall, timing.middleFall })
    {
        if (isPrepared)
            block.add ({ fall, 1.0f - fall, -fall });
        else
            block.add ({ 0.0f, 0.0f, 0.0f });
    }

    block.add ({ 0.1151293f, 0.25f, timing.slopeScale, 0.1f });
}

}

VintageCompProcessor::VintageCompProcessor (const EncodableDictionary* saved)
    : FXProcessor (saved)
{
    createParameters();
    // Needs the parameters. The meter is set up here because feedMeter only does so when the
    // source changes.
    meterSource = getWantedSource();
    setUpMeter (meterBallistics, meterSource);
}

// The order of the calls has to match ParameterIndex, from Gain at 1 to Dry/FX at 8.
void VintageCompProcessor::createParameters()
{
    addFloatParameter ({ .name = "Gain", .range = { 0.0f, 10.0f }, .defaultValue = 4.0f });
    addFloatParameter ({ .name = "Peak Reduction", .range = { 0.0f, 10.0f } });
    addFloatParameter ({ .name = "HF Contour", .range = { 0.0f, 1.0f }, .defaultValue = 0.33f });
    addFloatParameter ({ .name = "High Pass Frequency", .range = { 20.0f, 250.0f, 0.1f }, .defaultValue = 20.0f, .label = "Hz" });
    addBoolParameter ({ .name = "VU Shows Gain Reduction", .isOnByDefault = true });
    addBoolParameter ({ .name = "Limiter Mode" });
    addBoolParameter ({ .name = "Side Chain Listen" });
    addFloatParameter ({ .name = "Dry/FX", .range = { 0.0f, 1.0f }, .defaultValue = 1.0f });
    bindParameterDict();
}

MeterSource VintageCompProcessor::getWantedSource() const noexcept
{
    return ParameterValues::current (*this).isOn (meterShowsGainReduction) ? MeterSource::gainReduction : MeterSource::output;
}

void VintageCompProcessor::prepareToPlay (double sampleRate, int maximumBlockSize)
{
    compressor.prepare (sampleRate, maximumBlockSize);
    // Sized for the largest block here, so that process does not allocate. A longer block would
    // run past its end.
    reductionDb.setSize (getNumChannels(), maximumBlockSize);
    steps.prepare (sampleRate);
    meterBallistics.setSampleRate (sampleRate);
    forceRefresh = true;
}

void VintageCompProcessor::resetSound() noexcept
{
    compressor.reset();
    forgetSignal();
}

void VintageCompProcessor::forgetSignal() noexcept
{
    compressor.forgetSignal();
    steps.reset();
    forceRefresh = true;
}

bool VintageCompProcessor::refreshControlRate() noexcept
{
    const auto hasMoved = updateProcessedValues (steps.getRate());

    // The exchange stands first so that it runs, and clears the flag, even if values have moved.
    // The flag is needed after preparing or resetting: without it, settings would stay as they
    // were while no parameter moves.
    if (std::exchange (forceRefresh, false) || hasMoved)
        settings = readSettings (ParameterValues::processed (*this));

    return hasMoved;
}

void VintageCompProcessor::process (juce::AudioBuffer<float>& audio) noexcept
{
    const auto refresh = [this] { return refreshControlRate(); };

    steps.run (audio.getNumSamples(), refresh, [&] (int start, int length) {
        juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        // Refers to the same stretch of reductionDb as run does of the audio. After the last step
        // reductionDb therefore covers the whole block.
        juce::AudioBuffer<float> reduction (reductionDb.getArrayOfWritePointers(), audio.getNumChannels(), start, length);
        compressor.process (run, reduction, settings);
    });

    feedMeter (audio);
}

void VintageCompProcessor::feedMeter (const juce::AudioBuffer<float>& output) noexcept
{
    // The source is looked up once per block, so a block is never split between output and gain
    // reduction.
    if (const auto wanted = getWantedSource(); wanted != meterSource)
    {
        meterSource = wanted;
        setUpMeter (meterBallistics, meterSource);
    }

    const auto& source = meterSource == MeterSource::output ? output : reductionDb;
    // In mono the last channel is also the first, and both sides of the meter get the same signal.
    // The length comes from the output, because reductionDb may be longer than this block.
    const float* const both[] = { source.getReadPointer (0), source.getReadPointer (source.getNumChannels() - 1) };
    meterBallistics.pushChannels (both, 2, output.getNumSamples());
}

std::unique_ptr<EncodableArray> VintageCompProcessor::getDspCoefficients (bool stereo, bool)
{
    // There is no stereo block: callers have to expect null.
    if (stereo)
        return nullptr;

    const auto values = ParameterValues::displayed (*this);
    const auto exported = readSettings (values);
    const auto sampleRate = getDesignSampleRate();

    CoefficientBlock block (values.isBypassed(), exported.wet);
    addCurve (block, { exported.peakReduction, exported.isLimiter });
    // The timing uses the effect's own rate, which is 0 until it is prepared, while the filters
    // below use the design rate.
    addTiming (block, getEffectSampleRate());
    block.add ({ exported.makeupGain, exported.listensToSideChain ? 1.0f : 0.0f });
    block.add ({ 0.001f, 6.0f, 7.0f, 3.0f, 1.0f / 3.0f, 0.05f, 0.2f, 0.0499977f });
    block.addSection (designFilter (OpticalCompressor::getInputFilter (sampleRate)));

    for (const auto& filter : OpticalCompressor::getSideChainFilters (sampleRate, exported))
        block.addSection (designFilter (filter));

    for (const auto& shelf : OutputStage::getShelves (sampleRate))
        block.addSection (designFilter (shelf));

    block.add ({ 0.0f });
    return block.makeSections();
}

}
