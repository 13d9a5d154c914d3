#include "effects/channel-strip/VantorChannelStripAudioProcessor.h"

#include "effects/channel-strip/editor/VantorChannelStripAudioProcessorEditor.h"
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
    description.updatePath = "zrv/windows/release";
    description.effectType = EffectType::channelStrip;
    description.followsHost = true;
    description.isLinkedAnywhere = true;
    return description;
}

}

VantorChannelStripAudioProcessor::VantorChannelStripAudioProcessor (EffectBuild build, SoundMaker<VantorChannelStripAudioProcessor> makeSound)
    : EffectProcessor (describe(), std::move (build), ChannelStripParameters::createLayout())
{
    if (makeSound != nullptr)
        setSound (makeSound (*this));

    setWantsMeterData (isHostedByChannelHost());
}

VantorChannelStripAudioProcessor::~VantorChannelStripAudioProcessor()
{
    leaveLink();
}

juce::AudioProcessorEditor* VantorChannelStripAudioProcessor::createEditor()
{
    return new VantorChannelStripAudioProcessorEditor (*this);
}

void VantorChannelStripAudioProcessor::meterDataReceived (const juce::Identifier& device, const MeterReading* readings, std::size_t numReadings)
{
    if (! hostLink.isPrintInstance())
        return;

    if (const auto reduction = findPrintMeter (*this, device, { readings, numReadings }, MeteredEffect::channelStrip))
        gainReductionPeak = *reduction;
}

}
