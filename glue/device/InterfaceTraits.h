#pragma once

#include "glue/device/EffectTypes.h"
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceModels.h"

#include <cstddef>
#include <initializer_list>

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
    bool showsSoftLimit, outputsCountSingly, showsGroupButton, hasOnePlaybackSource;
    List<Levels, 4> inputKinds; // for each input
    List<bool, 4> inputSwitches;
    List<Levels, 8> outputLevels; // for each output
    List<int, 5> monitorFormats;
    Effects printFx, monitorFx;
};

/** The last row is for all other models. The immersive interface's single entries apply to each input and output. */
inline constexpr Row rows[] = {
    { .model = InterfaceModel::corvaneDesktop,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = allEffects,
      .monitorFx = allEffects },
    { .model = InterfaceModel::pellin,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line } },
    { .model = InterfaceModel::dalV2,
      .showsGroupButton = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { internalOrMic, { InputKind::instrument } },
      .inputSwitches = { false, false } },
    { .model = InterfaceModel::tamsel,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all, all, all },
      .inputSwitches = { false, false, false, false },
      .outputLevels = { {}, {}, line, line, line, line, line, line },
      .monitorFormats = { 2, 0, 65536, 65537, 6 } },
    { .model = InterfaceModel::pellin3,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = InterfaceModel::pellinVariant,
      .showsSoftLimit = true,
      .showsGroupButton = true,
      .hasOnePlaybackSource = true,
      .inputKinds = { all, all },
      .inputSwitches = { false, false },
      .outputLevels = { line } },
    { .model = InterfaceModel::skarn,
      .showsGroupButton = true,
      .inputKinds = { all, lineAndInstrument },
      .inputSwitches = { true, true },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = InterfaceModel::corvaneImmersive,
      .showsSoftLimit = true,
      .outputsCountSingly = true,
      .inputKinds = { micAndLine },
      .inputSwitches = { false },
      .outputLevels = { line },
      .monitorFormats = { 2 },
      .printFx = strip },
    { .model = 0, .showsSoftLimit = true, .showsGroupButton = true },
};

}
