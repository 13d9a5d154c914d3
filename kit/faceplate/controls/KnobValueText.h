#pragma once

#include <juce_core/juce_core.h>

#include <optional>

namespace Vantor
{

/** How a knob formats its value. */
enum class ValueTextStyle
{
    plain, // with the knob's own decimals and suffix
    faderDecibels, // a fader's position from 0 to 100, as its gain
    frequency,
    q,
    size,
    damping,
    width,
    mix,
    threshold,
    openThreshold,
    closeThreshold,
    attack,
    release,
    ratio,
    inputGain,
    makeupGain,
    kneeWidth,
    range,
    decay,
    hold,
    thresholdRange
};

/** Formats a value. Decimals and suffix apply to the plain style only. Returns nothing for an unknown style. */
std::optional<juce::String> writeKnobValue (double value, ValueTextStyle, int numDecimals, const juce::String& suffix);

}
