/*
 * Ties the compressor's parameters, sound and window to the shared effect processor. Attack and
 * release are also remembered for each style: parameterChanged() files single changes, and
 * stateRestored() takes over the times after a restore. Meter readings reach the window through
 * reportedReductionDb.
 */
#include "effects/compressor/BrannicAudioProcessor.h"

#include "effects/compressor/editor/BrannicAudioProcessorEditor.h"
#include "glue/device/EffectTypes.h"
#include "kit/effect/PrintMeter.h"

#include <utility>

namespace Vantor
{

namespace
{

EffectDescription describe()
{
    EffectDescription description;
    description.updatePath = "brannic/windows/release";
    description.effectType = EffectType::modernCompressor;
    description.bypassParameterId = "Bypass";
    description.legacyParameters.numKeys = 23;
    description.followsHost = true;
    description.addsMissingPreset = false;
    description.addsMissingVersion = false;
    return description;
}

}

BrannicAudioProcessor::BrannicAudioProcessor (EffectBuild build, SoundMaker<BrannicAudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), BrannicParameters::createLayout())
{
    // The maker gets this object only now, when the parameters and feeds it may refer to exist.
    // Without a maker no sound is set.
    if (makeSound != nullptr)
        setSound (makeSound (*this));

    for (const auto* parameter : { &parameters.attack, &parameters.release })
        parameterState.addParameterListener (parameter->paramID, this);
}

BrannicAudioProcessor::~BrannicAudioProcessor()
{
    leaveLink();

    // The parameter state belongs to the base class and outlives this part of the object, so it
    // must not keep a pointer to it.
    for (const auto* parameter : { &parameters.attack, &parameters.release })
        parameterState.removeParameterListener (parameter->paramID, this);
}

float BrannicAudioProcessor::computeOutputLevel (float inputDb) const
{
    return BasicCompStaticChar (parameters.threshold, parameters.ratio, parameters.knee).computeOutputLevel (inputDb);
}

juce::AudioProcessorEditor* BrannicAudioProcessor::createEditor()
{
    return new BrannicAudioProcessorEditor (*this);
}

void BrannicAudioProcessor::setEditorShowing (bool isShowing)
{
    setWantsMeterData (isShowing && isHostedByChannelHost());
    // Cleared on opening and closing alike, so that a new window does not start with an old
    // reading.
    reportedReductionDb = 0.0f;
}

void BrannicAudioProcessor::meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings)
{
    if (! isPrintBuild())
        return;

    // Data without a matching meter leaves the last reading as it was.
    if (const auto reduction = findPrintMeter (*this, device, { readings, numReadings }, MeteredEffect::other))
        reportedReductionDb = *reduction;
}

void BrannicAudioProcessor::parameterChanged (const juce::String& id, float value)
{
    // During a restore the style may not have its final value yet, and a time could be filed under
    // the wrong one.
    if (isRestoring())
        return;

    // With style 2 chosen, an attack of 25 ms goes to styleTimes[2].attackMs. Any id but the
    // attack's counts as the release, so listening to a third parameter needs another case here.
    auto& times = styleTimes[parameters.style.getIndex()];
    (id == parameters.attack.paramID ? times.attackMs : times.releaseMs) = value;
}

void BrannicAudioProcessor::stateRestored()
{
    styleTimes.adopt (parameters.style.getIndex(), parameters.attack, parameters.release);
}

}
