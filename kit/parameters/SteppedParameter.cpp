/*
 * Translates between a target's values and positions in a list: reading finds the nearest value,
 * setting writes the listed one.
 */
#include "kit/parameters/SteppedParameter.h"

#include <cmath>
#include <utility>

namespace Vantor
{

SteppedParameter::SteppedParameter (BindableParameter& targetToUse, std::vector<float> valueOfEachPosition)
    : target (targetToUse), values (std::move (valueOfEachPosition))
{
    jassert (values.size() >= 2);
}

juce::NormalisableRange<float> SteppedParameter::getRange() const
{
    return { 0.0f, static_cast<float> (values.size() - 1), 1.0f };
}

float SteppedParameter::positionOf (float value) const
{
    std::size_t nearest = 0;

    // With { 20, 30, 60, 100 }, 45 is 15 away from both 30 and 60, and <= picks position 2.
    for (std::size_t i = 1; i < values.size(); ++i)
        if (std::abs (values[i] - value) <= std::abs (values[nearest] - value))
            nearest = i;

    return static_cast<float> (nearest);
}

float SteppedParameter::valueAt (float position) const
{
    // Snapping rounds and clamps, which keeps the index inside the list.
    return values[static_cast<std::size_t> (getRange().snapToLegalValue (position))];
}

}
