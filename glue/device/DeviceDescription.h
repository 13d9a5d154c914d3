#pragma once

#include <juce_data_structures/juce_data_structures.h>

#include <array>
#include <vector>

namespace Vantor
{

/** What an interface has and offers. Input kinds and output levels are InputKind codes, effects are EffectType ones. */
struct DeviceDescriptionLists
{
    int digitalInputCount = 0;
    int analogInputCount = 0;
    int monitorOutputChannelCount = 0;
    int preampInputCount = 0;
    int micInputCount = 0;
    int instrumentInputCount = 0;
    int digitalOutputChannelCount = 0;
    int fxChannelCount = 0;
    int mixerChannelCount = 0;
    int playbackCount = 0;
    int playbackSourceCount = 0;
    int speakerPairCount = 0;
    int headphoneCount = 0;
    int startHwinChannel = 0;
    int startHwoutChannel = 0;

    bool fixedPrintFx = false; // the interface decides what its print racks hold
    bool hasPrintFx = false;
    bool hasMonitorFx = false;
    bool hasPreampModels = false; // the user can choose between preamps
    bool showsSoftLimit = true;
    bool outputsCountSingly = false;
    bool showsGroupButton = true;

    std::vector<bool> inputSwitchFlags;
    std::vector<std::vector<int>> inputKindsPerInput;
    std::vector<std::vector<int>> outputLevelsPerOutput;
    std::vector<std::vector<int>> inputReferenceLevels; // no interface has any so far
    std::vector<std::vector<int>> outputReferenceLevels;
    std::vector<int> monitorFormats;
    std::array<juce::Range<float>, 3> levelRanges; // dB
};

/** A snapshot of one device of the device state. Create a new one to follow changes. */
class DeviceDescription
{
public:
    explicit DeviceDescription (const juce::ValueTree& device = {});

    /** Whether the user can choose the preamp of the input with this index. */
    bool inputHasPreampSettings (int index) const;

    juce::ValueTree device;
    DeviceDescriptionLists lists;

    /** All channels are numbered consecutively in blocks: speakers, headphones, digital outputs, analog inputs, digital
        inputs, effect channels, mixer channels. These are the start indices from the second block on, then the total.
    */
    std::array<int, 7> channelBlockStarts {};

    /** The effects that each rack of an input can hold, in the order in which they are offered. */
    std::vector<int> printFxTypes, monitorFxTypes;

private:
    void parse();
    void readModel();
    void readInputs();
    void readOutputs();
    void numberChannels();
};

/** How many pairs of outputs the speakers of a monitor format need. */
int pairsForMonitorFormat (int format) noexcept;

}
