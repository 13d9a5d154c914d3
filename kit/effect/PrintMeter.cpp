#include "kit/effect/PrintMeter.h"

#include "glue/device/InterfaceModels.h"
#include "glue/tree/Identifiers.h"

#include <cmath>

namespace Vantor
{

namespace
{

/** Where a model's meters of effect channels begin; channels count from 1. */
constexpr struct
{
    int model, offset;
} effectMeters[] = {
    { InterfaceModel::corvaneDesktop, 23 },
    { InterfaceModel::pellin3, 5 },
    { InterfaceModel::skarn, 5 },
    { InterfaceModel::corvaneImmersive, 55 },
};

}

std::optional<float> findPrintMeter (const HostLink& hostLink, const juce::ValueTree& device, const MeterReading* readings, std::size_t numReadings)
{
    // A negative number is the second channel of a pair. It comes from outside and can be any.
    const auto channel = std::abs (static_cast<juce::int64> (static_cast<int> (hostLink.getInstanceNode()[Id::linkedFxChannel])));
    const int model = device[Id::model];

    if (channel == 0)
        return {};

    for (const auto& row : effectMeters)
        if (row.model == model)
            if (const auto index = static_cast<std::size_t> (channel + row.offset); index < numReadings)
                return readings[index].levelDb;

    return {};
}

}
