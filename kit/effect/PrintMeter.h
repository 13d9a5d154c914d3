#pragma once

#include "glue/link/MeterReading.h"
#include "kit/effect/HostLink.h"

#include <cstddef>
#include <optional>

namespace Vantor
{

/** What the interface reports of an effect that it runs itself, for the channel to which the effect's host instance is
    linked: the gain reduction in dB. Nothing without a linked channel, or when the interface has no such meter.
*/
std::optional<float> findPrintMeter (const HostLink&, const juce::ValueTree& device, const MeterReading* readings, std::size_t numReadings);

}
