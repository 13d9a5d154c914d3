#include "kit/effect/PrintMeter.h"

#include "glue/device/InterfaceModels.h"
#include "glue/tree/Identifiers.h"

#include <cmath>

namespace Vantor
{

namespace
{

/** The offset of the effect meters in each model's meter data. Channels count from 1. */
constexpr struct
{
    int model, offset;
    bool isKnownToAll = false;
} effectMeters[] = {
    { .model = InterfaceModel::corvaneDesktop, .offset = 23, .isKnownToAll = true },
    { .model = InterfaceModel::pellin3, .offset = 5, .isKnownToAll = true },
    { .model = InterfaceModel::skarn, .offset = 5 },
    { .model = InterfaceModel::corvaneImmersive, .offset = 55 },
};

juce::ValueTree getMeteredDevice (const EffectProcessor& effect)
{
    const auto& instance = effect.hostLink.getInstanceNode();
    const auto name = instance[Id::selectedDevice].toString();
    return name.isEmpty() ? effect.getFollowedDevice() : instance.getRoot().getChildWithName (Id::dev).getChildWithName (name);
}

}

std::optional<float> findPrintMeter (const EffectProcessor& effect,
                                     const juce::Identifier& device,
                                     std::span<const MeterReading> readings,
                                     MeteredModels models)
{
    // A negative number means the second channel of a pair. The value comes from outside, so it may be any int.
    const int linkedChannel = effect.hostLink.getInstanceNode()[Id::linkedFxChannel];
    const auto channel = std::abs (static_cast<juce::int64> (linkedChannel));
    const auto metered = getMeteredDevice (effect);

    if (channel == 0 || ! metered.hasType (device))
        return {};

    for (const auto& row : effectMeters)
        if (row.model == static_cast<int> (metered[Id::model]) && (row.isKnownToAll || models == MeteredModels::all))
            if (const auto index = static_cast<std::size_t> (channel + row.offset); index < readings.size())
                return std::isfinite (readings[index].levelDb) ? readings[index].levelDb : 0.0f;

    return {};
}

}
