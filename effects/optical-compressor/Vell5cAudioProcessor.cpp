/*
 * Sets up the optical compressor as a plug-in and decides what drives its meter. With a sound
 * maker, the sound feeds the meter from its own processing. In a Print build, readings that arrive
 * through meterDataReceived move it instead.
 */
#include "effects/optical-compressor/Vell5cAudioProcessor.h"

#include "effects/optical-compressor/editor/Vell5cAudioProcessorEditor.h"
#include "glue/device/EffectTypes.h"
#include "kit/displays/MeterSource.h"
#include "kit/effect/PrintMeter.h"

#include <utility>

namespace Vantor
{

namespace
{

/** Older states store "VU Shows Gain Reduction" as its name says, but the parameter means the opposite. */
double convertLegacyValue (int key, double storedValue)
{
    // Counted from 0, this is the place of VuShowsGainRedux in the parameter table.
    constexpr auto meterKey = 5;
    // Swaps the switch: a stored 1 becomes 0 and shows gain reduction, a stored 0 becomes 1 and
    // shows the output.
    return key == meterKey ? 1.0 - storedValue : storedValue;
}

EffectDescription describe()
{
    EffectDescription description;
    description.updatePath = "vell-5c/windows/release";
    description.effectType = EffectType::opticalCompressor;
    description.bypassParameterId = "Bypass";
    description.legacyParameters = { 9, convertLegacyValue };
    description.followsHost = true;
    return description;
}

}

Vell5cAudioProcessor::Vell5cAudioProcessor (EffectBuild build, SoundMaker<Vell5cAudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), Vell5cParameters::createLayout())
{
    // The sound sets the meter up in its prepare; without a sound this has to happen here.
    if (makeSound != nullptr)
        setSound (makeSound (*this));
    else
        setUpMeter (meter, MeterSource::gainReduction);

    setWantsMeterData (isHostedByChannelHost());
}

Vell5cAudioProcessor::~Vell5cAudioProcessor()
{
    // Runs while the parameters and the meter still exist, as members are destroyed after this
    // body.
    leaveLink();
}

juce::AudioProcessorEditor* Vell5cAudioProcessor::createEditor()
{
    return new Vell5cAudioProcessorEditor (*this);
}

void Vell5cAudioProcessor::meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings)
{
    if (! isPrintBuild())
        return;

    // Without a matching reading the meter gets nothing new. The sign is turned round for the
    // needle: a reduction of 6 is pushed as -6.
    if (const auto reduction = findPrintMeter (*this, device, { readings, numReadings }, MeteredEffect::other))
        meter.pushPeak (0, -*reduction, 1);
}

}
