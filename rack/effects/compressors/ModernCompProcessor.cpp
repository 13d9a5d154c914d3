/*
 * Turns the parameters of a compressor into settings for the Compressor core and into a block of
 * exported coefficients. Two nested step loops drive the sound: the outer one refreshes the side
 * chain's filters, the inner one the gain settings, and each resulting piece of audio is
 * compressed in place. readGain, readMakeupDb and readSideChain serve both the audio and the
 * export, which differ in the set of values that they pass. Outside the audio path, edits of
 * attack and release are stored for the current style, and have to be collected before a loaded
 * state replaces the values.
 */
#include "rack/effects/compressors/ModernCompProcessor.h"

#include "rack/effects/CoefficientBlock.h"

#include <utility>

namespace Vantor::Rack
{

namespace
{

using Index = ModernCompProcessor::ParameterIndex;

// Changes only the hold times of the last style. As its minimum and maximum differ,
// setParameterValue lets the hold follow the release time there.
constexpr Styles makeStyles()
{
    auto styles = styleSettings;
    styles.back().holdMs = { 50.0f, 100.0f };
    return styles;
}

// Takes the range by value, so that a temporary can be adjusted within an initialiser. The skew
// puts the centre at half of the control's travel: the ratio from 1 to 100 reaches 5.5 there,
// where an even scale would be at 50.5.
juce::NormalisableRange<float> withCentre (juce::NormalisableRange<float> range, float centre)
{
    range.setSkewForCentre (centre);
    return range;
}

GainComputerSettings readGain (const ParameterValues& values) noexcept
{
    GainComputerSettings gain { .thresholdDb = values[Index::threshold],
                                .ratio = values[Index::ratio],
                                .knee = values[Index::knee],
                                .attackMs = values[Index::attack],
                                .releaseMs = values[Index::release],
                                .holdMs = values[Index::releaseHold],
                                .lowestLevelDb = -200.0f };

    // With the limit off, the slope keeps the default of GainComputerSettings, whatever the
    // parameter says. getDspCoefficients exports that default too.
    if (values.isOn (Index::limitsReleaseSlope))
        gain.maximumReleaseSlope = values[Index::maximumReleaseSlope];

    return gain;
}

// The automatic part is added to the manual one: 3 dB of makeup and 5 dB of automatic gain give 8
// dB. Threshold and ratio come from the same set of values, so the automatic part follows them
// while they move.
float readMakeupDb (const ParameterValues& values) noexcept
{
    const auto automatic = values.isOn (Index::autoGain) ? autoGainDb (values[Index::threshold], values[Index::ratio]) : 0.0f;
    return values[Index::makeupGain] + automatic;
}

}

const Styles ModernCompProcessor::styles = makeStyles();

ModernCompProcessor::ModernCompProcessor (const EncodableDictionary* saved)
    : FXProcessor (saved)
{
    sideChainEqualiser.isSideChainEq = true;
    settings.mutesFullReduction = false;
    // The parameters have to exist before adoptTimes reads them and before the links below look
    // them up by index.
    createParameters();
    adoptTimes();

    using Eq = EqAudioProcessor;
    sideChainLink.add (highPassFrequency, Eq::getBandFrequencyParameterIndex (highPassBand));
    // A high-pass band has its slope in the place of the gain, so the slope is linked to the
    // band's gain parameter.
    sideChainLink.add (highPassSlope, Eq::getBandGainParameterIndex (highPassBand));
    sideChainLink.add (highPassQ, Eq::getBandQParameterIndex (highPassBand));
    sideChainLink.add (highPassIsOn, Eq::getBandOnParameterIndex (highPassBand));
    sideChainLink.add (filterFrequency, Eq::getBandFrequencyParameterIndex (filterBand));
    sideChainLink.add (filterGain, Eq::getBandGainParameterIndex (filterBand));
    sideChainLink.add (filterQ, Eq::getBandQParameterIndex (filterBand));
    // The type switch of this band chooses between high shelf and peak, which is what filterIsPeak
    // stands for.
    sideChainLink.add (filterIsPeak, Eq::getBandTypeParameterIndex (filterBand));
    sideChainLink.add (filterIsOn, Eq::getBandOnParameterIndex (filterBand));
}

// The order of these calls has to match ParameterIndex, which counts from 1: Threshold is 1, Style
// is 7 and Release Hold is 22. A parameter inserted in between would shift the later ones, and
// readers such as readGain would get the wrong values.
void ModernCompProcessor::createParameters()
{
    const juce::NormalisableRange<float> frequencies { 20.0f, 20000.0f, 1.0f }, qs { 0.1f, 10.0f, 0.1f };

    addFloatParameter ({ .name = "Threshold", .range = { -100.0f, 0.0f, 0.1f }, .label = "dB" });
    addFloatParameter ({ .name = "Ratio", .range = withCentre ({ 1.0f, 100.0f, 0.1f }, 5.5f), .defaultValue = 2.0f });
    addFloatParameter ({ .name = "Attack", .range = withCentre ({ 0.0f, 200.0f, 0.1f }, 50.0f), .defaultValue = 10.0f, .label = "ms" });
    addFloatParameter ({ .name = "Release", .range = withCentre ({ 0.0f, 5000.0f, 0.1f }, 150.0f), .defaultValue = 100.0f, .label = "ms" });
    addFloatParameter ({ .name = "Makeup", .range = { -30.0f, 30.0f, 0.1f }, .label = "dB" });
    addBoolParameter ({ .name = "Auto-Gain", .isOnByDefault = true });
    addChoiceParameter ({ .name = "Style", .choices = { "Clean", "Smooth", "Aggresive" } });
    addFloatParameter ({ .name = "Mix", .range = { 0.0f, 100.0f, 0.1f }, .defaultValue = 100.0f, .label = "dB" });

    addFloatParameter ({ .name = "SideChain HPF Frequency", .range = frequencies, .defaultValue = 100.0f, .label = "dB" });
    // The interval of 6 leaves two possible values, 6 and 12.
    addFloatParameter ({ .name = "SideChain HPF Slope", .range = { 6.0f, 12.0f, 6.0f }, .defaultValue = 6.0f, .label = "dB/Oct" });
    addFloatParameter ({ .name = "SideChain HPF Q", .range = qs, .defaultValue = 0.7f });
    addBoolParameter ({ .name = "SideChain HPF On/Off" });
    addFloatParameter ({ .name = "SideChain Filter Frequency", .range = frequencies, .defaultValue = 2000.0f, .label = "dB" });
    addFloatParameter ({ .name = "SideChain Filter Gain", .range = { -24.0f, 24.0f, 0.1f }, .label = "dB" });
    addFloatParameter ({ .name = "SideChain Filter Q", .range = qs, .defaultValue = 0.7f });
    addBoolParameter ({ .name = "SideChain Filter is Peak" });
    addBoolParameter ({ .name = "SideChain Filter On/Off", .isOnByDefault = true });
    addBoolParameter ({ .name = "SideChain Listen" });

    addFloatParameter ({ .name = "Maximum Gain Reduction Slope", .range = { 0.001f, 1.0f, 0.01f }, .defaultValue = 0.001f });
    addFloatParameter ({ .name = "Maximum Release Slope", .range = { 0.0f, 5.0f }, .defaultValue = 5.0f, .label = "dB/22us" });
    addBoolParameter ({ .name = "Release Slope Limit Enable" });
    addFloatParameter ({ .name = "Release Hold", .range = { 0.0f, 500.0f, 0.1f }, .label = "ms" });
    bindParameterDict();
}

float ModernCompProcessor::computeOutputLevel (float inputDb) const
{
    // Reads the current values and not the processed ones, so the curve does not wait for the
    // audio thread.
    const auto values = ParameterValues::current (*this);
    return BasicCompStaticChar (values[threshold], values[ratio], values[knee]).computeOutputLevel (inputDb);
}

//==============================================================================
int ModernCompProcessor::getStyle() const noexcept
{
    // A choice is stored as a float. It is rounded because it serves as an index into styles and
    // styleTimes.
    return juce::roundToInt (ParameterValues::current (*this)[style]);
}

// Gives the present times to the current style and notes them as last seen. After this,
// rememberTimes finds no difference until one of them changes again.
void ModernCompProcessor::adoptTimes()
{
    const auto values = ParameterValues::current (*this);
    knownAttackMs = values[attack];
    knownReleaseMs = values[release];
    styleTimes.adopt (getStyle(), knownAttackMs, knownReleaseMs);
}

// Stores a time only if it differs from the one last seen. If the attack was 10 ms and is now 25
// ms, the current style gets 25 ms and keeps its release time. The exact comparison works because
// the known values are plain copies of the parameters' values.
void ModernCompProcessor::rememberTimes()
{
    const auto values = ParameterValues::current (*this);
    auto& times = styleTimes[getStyle()];

    if (const auto attackMs = values[attack]; attackMs != knownAttackMs)
        times.attackMs = knownAttackMs = attackMs;

    if (const auto releaseMs = values[release]; releaseMs != knownReleaseMs)
        times.releaseMs = knownReleaseMs = releaseMs;
}

void ModernCompProcessor::setParameterValue (int index, float value, bool asGesture)
{
    const auto values = ParameterValues::current (*this);
    // Copied before the base class sets the parameter, because values is read again afterwards and
    // has to show the new time by then.
    const auto formerReleaseMs = values[release];
    FXProcessor::setParameterValue (index, value, asGesture);

    const auto& chosen = styles[static_cast<std::size_t> (getStyle())];

    // Only a real change of the release time moves the hold, and only in a style whose hold times
    // span a range. In the other styles the hold stays where the user put it. The call goes
    // straight to the base class, so it does not enter this method again.
    if (index == release && values[release] != formerReleaseMs && chosen.holdMs.minimum != chosen.holdMs.maximum)
        FXProcessor::setParameterValue (releaseHold, chosen.getHoldMs (values[release]), true);
}

void ModernCompProcessor::applyParameterDict (const EncodableDictionary& values)
{
    // Edits whose change message is still to come belong to the style that is about to be
    // replaced, so they are stored first. adoptTimes then takes the loaded times for the loaded
    // style, and does not count them as edits.
    rememberTimes();
    FXProcessor::applyParameterDict (values);
    adoptTimes();
}

void ModernCompProcessor::changeListenerCallback (juce::ChangeBroadcaster* source)
{
    rememberTimes();
    FXProcessor::changeListenerCallback (source);
}

//==============================================================================
std::array<FilterSettings, 2> ModernCompProcessor::readSideChain (const ParameterValues& values) const noexcept
{
    // Solo and the selected band come straight from the equaliser, not from the values passed in.
    // The bands that are not filled in below keep their defaults and are not read for the result.
    EqualiserSettings filters { .isSolo = sideChainEqualiser.isSoloOn(), .selectedBand = sideChainEqualiser.getSelectedBand() };

    filters.bands[highPassBand] = { .firstType = sixBandTypes[highPassBand],
                                    .isOn = values.isOn (highPassIsOn),
                                    .frequencyHz = values[highPassFrequency],
                                    .gainDb = values[highPassSlope],
                                    .q = values[highPassQ] };

    filters.bands[filterBand] = { .firstType = sixBandTypes[filterBand],
                                  .isOn = values.isOn (filterIsOn),
                                  .hasOtherType = values.isOn (filterIsPeak),
                                  .frequencyHz = values[filterFrequency],
                                  .gainDb = values[filterGain],
                                  .q = values[filterQ] };

    const auto sampleRate = getDesignSampleRate();
    return { filters.getFilterSettings (highPassBand, sampleRate), filters.getFilterSettings (filterBand, sampleRate) };
}

void ModernCompProcessor::prepareToPlay (double sampleRate, int maximumBlockSize)
{
    // The equaliser gets no audio, but it needs the rate and the channels for its curve: without
    // channels its getBandResponse returns 1 for every band.
    sideChainEqualiser.prepareEffect (sampleRate, maximumBlockSize, getNumChannels());
    compressor.prepare (sampleRate, maximumBlockSize, getNumChannels());
    sideChainSteps.prepare (sampleRate, EqAudioProcessor::stepsPerSecond);
    gainSteps.prepare (sampleRate);
}

void ModernCompProcessor::resetSound() noexcept
{
    compressor.reset();
    forgetSignal();
}

// Also the second half of resetSound. Both step counters restart together with the compressor's
// signal, so that the nested loops in process begin in line again.
void ModernCompProcessor::forgetSignal() noexcept
{
    compressor.forgetSignal();
    sideChainSteps.reset();
    gainSteps.reset();
}

bool ModernCompProcessor::refreshSideChain() noexcept
{
    const auto hasMoved = updateProcessedValues ({ highPassFrequency, highPassSlope, highPassQ, highPassIsOn,
                                                   filterFrequency, filterGain, filterQ, filterIsPeak, filterIsOn },
                                                 EqAudioProcessor::stepsPerSecond);

    // Done at every step, even if nothing has moved: the equaliser's solo and selected band also
    // enter the filters, and hasMoved does not cover them.
    settings.sideChainFilters = readSideChain (ParameterValues::processed (*this));
    return hasMoved;
}

bool ModernCompProcessor::refreshGain() noexcept
{
    const auto rate = gainSteps.getRate();
    auto hasMoved = updateProcessedValues ({ attack, release, threshold, ratio, makeupGain, mix, limitsReleaseSlope, releaseHold }, rate);
    // The operator |= evaluates its right side in any case. With || the update would be skipped
    // once hasMoved is true, and this value would stop following its parameter.
    hasMoved |= updateProcessedValues ({ maximumReleaseSlope }, rate, 0.0f);
    hasMoved |= updateProcessedValues ({ knee }, rate, 0.001f);

    const auto values = ParameterValues::processed (*this);
    settings.gain = readGain (values);
    settings.makeupDb = readMakeupDb (values);
    // The parameter is a percentage and the compressor takes a fraction: 25 becomes 0.25.
    settings.mix = values[mix] / 100.0f;
    return hasMoved;
}

void ModernCompProcessor::process (juce::AudioBuffer<float>& audio) noexcept
{
    // These only change at the beginning of a block.
    updateProcessedValues ({ sideChainListen, autoGain, style }, 0.0f);
    // Taken from the equaliser's own analyser setting, as its display shows this effect's side
    // chain.
    settings.analyses = CompressorSettings::analysesFor (ParameterValues::current (sideChainEqualiser)[EqAudioProcessor::analyserType]);
    settings.listensToSideChain = ParameterValues::processed (*this).isOn (sideChainListen);

    const auto stepSideChain = [this] { return refreshSideChain(); };
    const auto stepGain = [this] { return refreshGain(); };

    // The inner loop divides each piece of the outer one, and its start counts from the beginning
    // of that piece. If the outer piece starts at sample 128 and the inner one at 32, the audio
    // starts at 160. The buffer made there only refers to the caller's samples, so the compressor
    // writes its result in place.
    sideChainSteps.run (audio.getNumSamples(), stepSideChain, [&] (int offset, int numSamples) {
        gainSteps.run (numSamples, stepGain, [&] (int start, int length) {
            juce::AudioBuffer<float> run (audio.getArrayOfWritePointers(), audio.getNumChannels(), offset + start, length);
            compressor.process (run, settings);
        });
    });
}

//==============================================================================
std::unique_ptr<EncodableArray> ModernCompProcessor::getDspCoefficients (bool stereo, bool)
{
    const auto values = ParameterValues::displayed (*this);
    const auto gain = readGain (values);
    const auto sampleRate = getDesignSampleRate();
    // The slope is converted for the sample rate only if the limit is on. Otherwise the default
    // left by readGain is exported unchanged.
    const auto largestFallDb = values.isOn (limitsReleaseSlope) ? gain.getLargestFallDb (sampleRate) : gain.maximumReleaseSlope;

    CoefficientBlock block (values.isBypassed(), values[mix] / 100.0f);
    // The order of the values in the block is its layout, so none of them may be moved or left
    // out.
    block.add ({ gain.thresholdDb, gain.getKneeWidthDb(), gain.ratio });
    // The first value is the lower edge of the knee with its sign reversed: a threshold of -20 dB
    // and a knee 6 dB wide give 3 + 20 = 23, for an edge at -23 dB.
    block.add ({ 0.5f * gain.getKneeWidthDb() - gain.thresholdDb, -gain.getKneeBend() });
    block.add ({ -largestFallDb, gain.getHoldSamples (sampleRate) });
    block.add ({ envelopeSpeedFor (gain.attackMs, sampleRate) - 1.0f, envelopeSpeedFor (gain.releaseMs, sampleRate) - 1.0f });
    block.add ({ values.isOn (sideChainListen) ? 1.0f : 0.0f, readMakeupDb (values) });
    block.add ({ 8.6858892f, -0.11512925f, -200.0f, 2.0f, 0.1f }); // constants of the DSP's program

    const auto filters = getNumChannels() > 0 ? readSideChain (values) : std::array<FilterSettings, 2>();

    // Both filters are written once per channel, which makes two sections in mono and four in
    // stereo.
    for (int channel = 0; channel < (stereo ? 2 : 1); ++channel)
        for (const auto& filter : filters)
            block.addSection (designFilter (filter));

    block.add ({ 0.0f });
    return block.makeSections();
}

}
