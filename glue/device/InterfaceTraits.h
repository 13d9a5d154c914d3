#pragma once

#include "glue/device/EffectTypes.h"
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceModels.h"

#include <juce_core/juce_core.h>

#include <array>
#include <cstddef>
#include <initializer_list>
#include <iterator>

/** Facts about each interface model that the device state doesn't contain. */
namespace Vantor::InterfaceTraits
{

/** A short list in a row of the table. */
template <typename Item, size_t capacity>
struct List
{
    constexpr List() = default;

    constexpr List (std::initializer_list<Item> list)
    {
        for (const auto& item : list)
            items[size++] = item;
    }

    constexpr const Item* begin() const { return items; }
    constexpr const Item* end() const { return items + size; }

    Item items[capacity] {};
    size_t size = 0;
};

using Levels = List<int, 4>;
using Effects = List<int, 6>;

inline constexpr Levels line { InputKind::plus4dBu, InputKind::minus10dBV };
inline constexpr Levels micAndLine { InputKind::mic, InputKind::plus4dBu, InputKind::minus10dBV };
inline constexpr Levels lineAndInstrument { InputKind::plus4dBu, InputKind::minus10dBV, InputKind::instrument };
inline constexpr Levels all { InputKind::mic, InputKind::plus4dBu, InputKind::minus10dBV, InputKind::instrument };
inline constexpr Levels internalOrMic { InputKind::internalMic, InputKind::mic };

inline constexpr Effects strip { EffectType::channelStrip };
inline constexpr Effects allEffects { EffectType::channelStrip, EffectType::tubeProgramEq, EffectType::tubeMidRangeEq,
                                      EffectType::opticalCompressor, EffectType::modernCompressor, EffectType::modernEq };

struct Row
{
    int model;

    // VantorMirel
    bool isSupported; // VantorMirel follows this interface
    const char* fakeType; // the node type of VantorMirel's copy of an unplugged interface, by which windows recognise it
    bool offersChannelLinks; // the footer of VantorMirel's window lets the user choose an input or a mixer channel
    bool limitsDspLoad; // effects take a share of the interface's processor, which can run out

    // Windows
    bool showsSoftLimit, showsGroupButton, showsImpedanceAndHighPass;

    // Rules
    bool roundsFaders; // the levels of its mixers stay on whole units
    bool hasOwnMixerRule; // its own set of rules looks after the mixer channels

    // Meters
    int reductionMeterOffset; // the effects' gain reduction in the meter data: channel 1 comes one behind this; 0 if there is none
    bool onlyStripReadsReduction; // other effects than the channel strip don't look for their gain reduction there

    // Channels
    bool outputsCountSingly, hasOnePlaybackSource;
    bool hasEqualChannels; // the lists below have one entry for all channels, and the device state says where these begin
    List<Levels, 4> inputKinds; // for each input
    List<bool, 4> inputSwitches;
    List<Levels, 8> outputLevels; // for each output
    std::array<juce::Range<float>, 3> levelRanges; // dB
    List<int, 5> monitorFormats;
    Effects printFx, monitorFx;
};

/** One row for each interface model. The last row is for all others. */
inline constexpr Row rows[] = {
    { .model = InterfaceModel::corvaneDesktop,
      .isSupported = true,
      .fakeType = "cdFake",
      .offersChannelLinks = true,
      .limitsDspLoad = true,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .reductionMeterOffset = 23,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = allEffects,
      .monitorFx = allEffects },
    { .model = InterfaceModel::pellin,
      .fakeType = "pelliniOSFake",
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .roundsFaders = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line } },
    { .model = InterfaceModel::dalV2,
      .fakeType = "dal2Fake",
      .showsGroupButton = true,
      .roundsFaders = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { internalOrMic, { InputKind::instrument } },
      .inputSwitches = { false, false } },
    { .model = InterfaceModel::tamsel,
      .fakeType = "tamselFake",
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .roundsFaders = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all, all, all },
      .inputSwitches = { false, false, false, false },
      .outputLevels = { {}, {}, line, line, line, line, line, line },
      .monitorFormats = { 2, 0, 65536, 65537, 6 } },
    { .model = InterfaceModel::pellin3,
      .isSupported = true,
      .fakeType = "pellin3Fake",
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .roundsFaders = true,
      .reductionMeterOffset = 5,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = InterfaceModel::pellinVariant,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .roundsFaders = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line } },
    { .model = InterfaceModel::skarn,
      .isSupported = true,
      .fakeType = "skarnFake",
      .showsGroupButton = true,
      .roundsFaders = true,
      .reductionMeterOffset = 5,
      .onlyStripReadsReduction = true,
      .inputKinds = { all, lineAndInstrument },
      .inputSwitches = { true, true },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = InterfaceModel::plx4r,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .showsImpedanceAndHighPass = true,
      .hasOwnMixerRule = true },
    { .model = InterfaceModel::corvaneImmersive,
      .isSupported = true,
      .showsSoftLimit = true,
      .reductionMeterOffset = 55,
      .onlyStripReadsReduction = true,
      .outputsCountSingly = true,
      .hasEqualChannels = true,
      .inputKinds = { micAndLine },
      .inputSwitches = { false },
      .outputLevels = { line },
      .levelRanges = { { { -2.0f, 2.0f }, { -2.0f, 2.0f }, { -12.0f, 12.0f } } },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = 0, .showsSoftLimit = true, .showsGroupButton = true },
};

inline const Row& find (int model)
{
    const auto* row = std::begin (rows);

    while (row->model != model && row->model != 0)
        ++row;

    return *row;
}

}
