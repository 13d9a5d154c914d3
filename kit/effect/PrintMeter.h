#pragma once

#include "glue/link/MeterReading.h"
#include "kit/effect/EffectProcessor.h"

#include <optional>
#include <span>

namespace Vantor
{

/** On which interfaces an effect knows its meter. */
enum class MeteredModels
{
    desktopAndPellin3,
    all
};

/** Finds in a device's meter data what it reports of an effect that it runs itself: the gain reduction in dB, on the
    channel to which the effect's VantorMirel is linked. Nothing when that follows another device, when no channel is
    linked, or when the device has no such meter. Message thread.
*/
std::optional<float> findPrintMeter (const EffectProcessor&, const juce::Identifier& device, std::span<const MeterReading>, MeteredModels);

}
