#pragma once

#include "glue/device/EffectTypes.h"
#include "glue/device/InputKinds.h"
#include "glue/device/InterfaceModels.h"

#include <cstddef>
#include <initializer_list>

/** What the interfaces' models tell, beyond what stands in the device state. */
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

/** The last row is for every other model. The immersive interface has its one entry for each input and output. */
inline constexpr Row rows[] = {
    { InterfaceModel::corvaneDesktop, true, false, true, false, { all, all }, { false, false }, { line }, { 2 }, allEffects, allEffects },
    { InterfaceModel::pellin, true, false, true, true, { all, all }, { false, false }, { line }, {}, {}, {} },
    { InterfaceModel::dalV2, false, false, true, true, { internalOrMic, { InputKind::instrument } }, { false, false }, {}, {}, {}, {} },
    { InterfaceModel::tamsel, true, false, true, true, { all, all, all, all }, { false, false, false, false }, { {}, {}, line, line, line, line, line, line }, { 2, 0, 65536, 65537, 6 }, {}, {} },
    { InterfaceModel::pellin3, true, false, true, false, { all, all }, { false, false }, { line }, { 2 }, strip, {} },
    { InterfaceModel::pellinVariant, true, false, true, true, { all, all }, { false, false }, { line }, {}, {}, {} },
    { InterfaceModel::skarn, false, false, true, false, { all, lineAndInstrument }, { true, true }, { line }, { 2 }, strip, {} },
    { InterfaceModel::corvaneImmersive, true, true, false, false, { micAndLine }, { false }, { line }, { 2 }, strip, {} },
    { 0, true, false, true, false, {}, {}, {}, {}, {}, {} },
};

}
