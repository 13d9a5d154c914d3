#pragma once

#include "glue/link/MeterReading.h"
#include "kit/effect/EffectProcessor.h"

#include <optional>
#include <span>

namespace Vantor
{

/** The channel strip finds its meter on more interface models than the other effects do. */
enum class MeteredEffect
{
    channelStrip,
    other
};

/** Finds the gain reduction in dB that an interface reports for an effect which runs on it. The reading is that of the
    channel to which the effect's VantorMirel is linked. Returns nothing if VantorMirel follows another device, if no
    channel is linked, or if the device has no such meter. Message thread.
*/
std::optional<float> findPrintMeter (const EffectProcessor&, const juce::Identifier& device, std::span<const MeterReading>, MeteredEffect);

}
