/*
 * Picks an effect's gain reduction out of the readings of an interface, by the linked channel and
 * the offset that the interface model prescribes.
 */
#include "kit/effect/PrintMeter.h"

#include "glue/device/InterfaceTraits.h"
#include "glue/tree/Identifiers.h"

#include <cmath>

namespace Vantor
{

namespace
{

juce::ValueTree getMeteredDevice (const EffectProcessor& effect)
{
    const auto& instance = effect.hostLink.getInstanceNode();
    const auto name = instance[Id::selectedDevice].toString();
    // An unknown name gives an invalid tree, which fails the type check in findPrintMeter().
    return name.isEmpty() ? effect.getFollowedDevice() : instance.getRoot().getChildWithName (Id::dev).getChildWithName (name);
}

}

std::optional<float> findPrintMeter (const EffectProcessor& effect,
                                     const juce::Identifier& device,
                                     std::span<const MeterReading> readings,
                                     MeteredEffect effectType)
{
    // A negative number means the second channel of a pair. The value comes from outside, so it may be any int.
    const int linkedChannel = effect.hostLink.getInstanceNode()[Id::linkedFxChannel];
    // Widened first, because the smallest int has no positive counterpart in 32 bits.
    const auto channel = std::abs (static_cast<juce::int64> (linkedChannel));
    const auto metered = getMeteredDevice (effect);

    if (channel == 0 || ! metered.hasType (device))
        return {};

    const auto& traits = InterfaceTraits::find (metered[Id::model]);
    // With an offset of 8, channel -3 reads index 11. The index is used only if the offset is
    // positive.
    const auto index = static_cast<std::size_t> (channel + traits.reductionMeterOffset);

    const auto hasMeter = traits.reductionMeterOffset > 0
                          && (effectType == MeteredEffect::channelStrip || ! traits.onlyStripReadsReduction);

    if (! hasMeter || index >= readings.size())
        return {};

    // An infinite or undefined level is reported as 0 dB, which is no reduction.
    return std::isfinite (readings[index].levelDb) ? readings[index].levelDb : 0.0f;
}

}
