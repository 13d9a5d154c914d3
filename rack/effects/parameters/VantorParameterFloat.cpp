/*
 * Adds smoothing, a threshold for edits and number formatting to the base parameter. The base
 * calls the two step methods with the old and the stored value, and each returns the next value of
 * its snapshot. Both use the same smoother but snap to the goal by different rules.
 */
#include "rack/effects/parameters/VantorParameterFloat.h"

#include <cmath>

namespace Vantor::Rack
{

namespace
{

/** Slightly less than 0.01, since rounding can make a change of 0.01 a little smaller. */
constexpr auto smallestEdit = 0.00999f;

constexpr auto displayedSnapFraction = 0.04f;

/** One step of a one-pole smoother that is called `rate` times a second. */
float smooth (float old, float goal, float rate) noexcept
{
    // A one-pole smoother rises from 10 to 90 percent in ln 9 time constants, so this sets that
    // rise to 0.2 seconds.
    constexpr auto ln9 = 2.1972245773362196, riseSeconds = 0.2;

    // At 100 steps per second the share is 2.197 / 22.197, about 0.1 of the remaining distance.
    const auto share = ln9 / (riseSeconds * rate + ln9);
    return static_cast<float> (share * goal + (1.0 - share) * old);
}

}

VantorParameterFloat::VantorParameterFloat (int indexInEffect, const Settings& settings)
    : RackSubProcessorParameter (indexInEffect,
                                 settings.name,
                                 settings.label,
                                 settings.range,
                                 settings.defaultValue,
                                 settings.isPrivate),
      numSteps (settings.numSteps)
{
}

void VantorParameterFloat::setPlainValueFromEditor (float plain, bool updateDisplayed)
{
    // Otherwise a knob that is turned slowly would stop just before these values.
    const auto isLandmark = plain == range.start || plain == range.end || plain == defaultPlainValue;

    // At a stored 5, an edit to 5.005 is dropped and the DAW isn't told either, unless 5.005 is a
    // landmark.
    if (isLandmark || std::abs (plain - getStoredValue()) >= smallestEdit)
        RackSubProcessorParameter::setPlainValueFromEditor (plain, updateDisplayed);
}

juce::String VantorParameterFloat::getText (float normalised, int maximumLength) const
{
    // A maximum length of 0 or less means no limit.
    const juce::String text (toPlain (normalised), 2);
    return maximumLength > 0 ? text.substring (0, maximumLength) : text;
}

float VantorParameterFloat::getValueForText (const juce::String& text) const
{
    return toNormalised (text.getFloatValue());
}

float VantorParameterFloat::toNormalised (float plain) const noexcept
{
    // Clips first, so that text or values outside the range end up at 0 or 1.
    return range.convertTo0to1 (range.getRange().clipValue (plain));
}

float VantorParameterFloat::toPlain (float normalised) const noexcept
{
    return makeLegal (range.convertFrom0to1 (normalised));
}

float VantorParameterFloat::stepProcessed (float old, float goal, float rate, float snapFraction) const noexcept
{
    const auto next = smooth (old, goal, rate);
    // Measures the distance left after the step. Without the snap the value would creep towards
    // the goal and keep reporting movement.
    return std::abs (goal - next) < snapFraction * (range.end - range.start) ? goal : next;
}

float VantorParameterFloat::stepDisplayed (float old, float goal, float rate) const noexcept
{
    // Measures the distance before the step: in a range from 0 to 10, it jumps once less than 0.4
    // is left.
    return std::abs (goal - old) < displayedSnapFraction * (range.end - range.start) ? goal : smooth (old, goal, rate);
}

}
