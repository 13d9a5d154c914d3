/*
 * Turns a device tree and the traits of its model into channel counts, lists per input and output,
 * and channel block positions. A valid tree is parsed once, in the constructor; an invalid one is
 * not parsed. The steps of parse build on each other: readModel needs the playback count,
 * readOutputs needs the monitor formats and the single or paired counting from readModel, and
 * numberChannels needs all the counts.
 */
#include "glue/device/DeviceDescription.h"

#include "glue/device/DeviceQueries.h"
#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"

#include <algorithm>
#include <iterator>
#include <numeric>

namespace Vantor
{

namespace
{

template <typename Item, size_t capacity>
std::vector<Item> toVector (const InterfaceTraits::List<Item, capacity>& list)
{
    return std::vector<Item> (list.begin(), list.end());
}

// Chosen over the general template for lists of Levels, so that the inner lists are converted as
// well.
template <size_t capacity>
std::vector<std::vector<int>> toVector (const InterfaceTraits::List<InterfaceTraits::Levels, capacity>& list)
{
    std::vector<std::vector<int>> result;

    for (const auto& levels : list)
        result.push_back (toVector (levels));

    return result;
}

bool isDigital (const juce::ValueTree& channel)
{
    const int type = channel[Id::channelType];
    return type == 1 || type == 4;
}

// A channel without a type reads as 0 and so counts as analog.
bool isAnalog (const juce::ValueTree& channel)
{
    return static_cast<int> (channel[Id::channelType]) == 0;
}

bool hasChild (const juce::ValueTree& tree, const juce::Identifier& type)
{
    return tree.getChildWithName (type).isValid();
}

}

DeviceDescription::DeviceDescription (const juce::ValueTree& deviceToDescribe)
    : device (deviceToDescribe)
{
    if (device.isValid())
        parse();
}

// An index that no input has gives an invalid tree and so false. The model flag covers the whole
// device: one input with a model on its mic settings is enough.
bool DeviceDescription::inputHasPreampSettings (int index) const
{
    const auto input = device.getChildWithName (Id::hwin).getChildWithProperty (Id::index, index);
    return lists.hasPreampModels && (hasChild (input, Id::micSettings) || hasChild (input, Id::instSettings));
}

void DeviceDescription::parse()
{
    lists.playbackCount = device.getChildWithName (Id::swout).getNumChildren();
    lists.mixerChannelCount = 2 * device.getChildWithName (Id::mixers).getNumChildren();

    readModel();
    readInputs();
    readOutputs();
    numberChannels();
}

void DeviceDescription::readModel()
{
    const auto& traits = InterfaceTraits::find (GlueTree::getModel (device));

    lists.showsSoftLimit = traits.showsSoftLimit;
    lists.outputsCountSingly = traits.outputsCountSingly;
    lists.showsGroupButton = traits.showsGroupButton;
    lists.playbackSourceCount = traits.hasOnePlaybackSource ? 1 : lists.playbackCount;
    lists.inputKindsPerInput = toVector (traits.inputKinds);
    lists.inputSwitchFlags = toVector (traits.inputSwitches);
    lists.outputLevelsPerOutput = toVector (traits.outputLevels);
    lists.levelRanges = traits.levelRanges;
    lists.monitorFormats = toVector (traits.monitorFormats);
    printFxTypes = toVector (traits.printFx);
    monitorFxTypes = toVector (traits.monitorFx);

    // For these models the first traits entry stands for every channel, so the traits must list at
    // least one input and one output. With eight inputs in the tree, the lists filled above are
    // replaced by eight copies of it.
    if (traits.hasEqualChannels)
    {
        const auto numInputs = static_cast<size_t> (device.getChildWithName (Id::hwin).getNumChildren());
        const auto numOutputs = static_cast<size_t> (device.getChildWithName (Id::hwout).getNumChildren());

        lists.inputKindsPerInput.assign (numInputs, toVector (*traits.inputKinds.begin()));
        lists.inputSwitchFlags.assign (numInputs, false);
        lists.outputLevelsPerOutput.assign (numOutputs, toVector (*traits.outputLevels.begin()));
        lists.startHwinChannel = device[Id::startHwinChannel];
        lists.startHwoutChannel = device[Id::startHwoutChannel];
    }
}

void DeviceDescription::readInputs()
{
    for (const auto& input : device.getChildWithName (Id::hwin))
    {
        const auto micSettings = input.getChildWithName (Id::micSettings);
        const auto fx = input.getChildWithName (Id::FX);
        const auto printFx = fx.getChildWithName (Id::printFx);

        if (isAnalog (input))
        {
            const auto hasInstrument = hasChild (input, Id::instSettings);

            lists.analogInputCount += 1;
            // An input with both mic and instrument settings is one preamp input, yet counts once
            // as mic and once as instrument.
            lists.preampInputCount += micSettings.isValid() || hasInstrument ? 1 : 0;
            lists.micInputCount += micSettings.isValid() ? 1 : 0;
            lists.instrumentInputCount += hasInstrument ? 1 : 0;
        }
        else if (isDigital (input))
        {
            lists.digitalInputCount += 1;
        }

        lists.fxChannelCount += fx.isValid() ? 1 : 0;
        lists.hasPrintFx = lists.hasPrintFx || printFx.isValid();
        lists.fixedPrintFx = lists.fixedPrintFx || printFx[Id::fixed];
        lists.hasMonitorFx = lists.hasMonitorFx || hasChild (fx, Id::monitorFx);
        lists.hasPreampModels = lists.hasPreampModels || micSettings.hasProperty (Id::preampModel);
    }

    // Once any input has print effects, all analog and digital inputs count as effect channels:
    // four analog and two digital give six, however many have an FX child. The totals are complete
    // only after the loop.
    if (lists.hasPrintFx)
        lists.fxChannelCount = lists.analogInputCount + lists.digitalInputCount;
}

void DeviceDescription::readOutputs()
{
    // The number of channels that one speaker or digital output in the tree stands for.
    const auto width = lists.outputsCountSingly ? 1 : 2;
    auto pairsForSpeakers = 1;

    // Speakers are counted for the largest format offered, and for at least one pair.
    for (const auto format : lists.monitorFormats)
        pairsForSpeakers = std::max (pairsForSpeakers, pairsForMonitorFormat (format));

    for (const auto& output : device.getChildWithName (Id::hwout))
    {
        if (isDigital (output))
        {
            lists.digitalOutputChannelCount += width;
        }
        else if (MonitorWorkflow::isSpeakerOutput (output))
        {
            lists.monitorOutputChannelCount += width;
            lists.speakerPairCount += pairsForSpeakers;
        }
        else if (MonitorWorkflow::isHeadphoneOutput (output))
        {
            // Headphones add two channels even where outputs count singly.
            lists.monitorOutputChannelCount += 2;
            lists.headphoneCount += 1;
        }
        else if (output.hasProperty (Id::monitorType) && MonitorWorkflow::getMonitorType (output) == 3)
        {
            lists.monitorOutputChannelCount += 1;
        }
    }

    // Headphones listed under the monitor control count only if the hardware outputs have none.
    // They add nothing to the monitor output channels.
    if (lists.headphoneCount == 0)
        for (const auto& output : device.getChildWithName (Id::monitorControl))
            lists.headphoneCount += MonitorWorkflow::isHeadphoneOutput (output) ? 1 : 0;
}

void DeviceDescription::numberChannels()
{
    const int blockSizes[] = { 2 * lists.speakerPairCount, 2 * lists.headphoneCount, lists.digitalOutputChannelCount,
                               lists.analogInputCount, lists.digitalInputCount, lists.fxChannelCount, lists.mixerChannelCount };

    // Stores running totals, so each entry is the end of its block and the start of the next. One
    // speaker pair, two headphones, no digital outputs and four analog inputs give 2, 6, 6, 10.
    // The first block starts at 0, which is not stored. The order of the sizes fixes the
    // numbering, and the target needs room for all seven.
    std::partial_sum (std::begin (blockSizes), std::end (blockSizes), channelBlockStarts.begin());
}

// Values without a case are halved, rounding down: 6 gives 3. The listed values need cases because
// halving would give 0 for the first and over 32000 for the others.
int pairsForMonitorFormat (int format) noexcept
{
    switch (format)
    {
        case 0:
            return 1;
        case 65536:
            return 2;
        case 65537:
            return 3;
        default:
            return format / 2;
    }
}

}
