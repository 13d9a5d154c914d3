/*
 * Turns a table of equaliser controls into parameters, and translates the values of older states.
 * The layout and the translation both count on one order: bypass at 0, the controls from 1, and
 * "In" last.
 */
#include "kit/effect/tube-eq/TubeEqParameters.h"

#include "kit/parameters/ParameterTable.h"

#include <algorithm>

namespace Vantor
{

namespace
{

using Reference = ParameterReference;

constexpr ParameterRow bypassRow { "EQBypass", "Power On", ParameterKind::toggle, {}, 0.0f, "Bypass Disabled|Bypass Enabled" };
constexpr ParameterRow isInRow { "InOut", "In", ParameterKind::toggle, {}, 1.0f };

ParameterRow makeRow (const TubeEqControl& control)
{
    // A switch's value is the index of its step; both kinds of knob run from 0 to 10 in steps of
    // 0.1.
    if (control.kind == TubeEqControl::frequency)
        return { control.id, control.name, ParameterKind::smoothedSteps, {}, 0.0f, control.texts };

    return { control.id, control.name, ParameterKind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f };
}

}

juce::AudioProcessorValueTreeState::ParameterLayout TubeEqParameters::createLayout (const Controls& controls)
{
    std::vector<ParameterRow> rows { bypassRow };
    std::transform (controls.begin(), controls.end(), std::back_inserter (rows), makeRow);
    rows.push_back (isInRow);
    return makeParameterLayout (rows);
}

LegacyParameters TubeEqParameters::describeLegacyParameters (const Controls& controls)
{
    const auto isInKey = static_cast<int> (controls.size()) + 1;

    const auto convert = [&controls, isInKey] (int key, double storedValue) {
        if (key == isInKey)
            return storedValue == 0.0 ? 1.0 : 0.0; // older states store whether the equaliser is out

        // Key 0 is tested first, because subtracting 1 from it would give no valid index.
        if (key == 0 || controls[static_cast<std::size_t> (key) - 1].kind != TubeEqControl::frequency)
            return storedValue;

        const auto& limits = controls[static_cast<std::size_t> (key) - 1].storedLimits;
        // The limits must ascend. With limits 50 and 80, a stored 30 gives step 0, exactly 50
        // gives step 1, and 100 gives step 2.
        return static_cast<double> (std::upper_bound (limits.begin(), limits.end(), storedValue) - limits.begin());
    };

    return { isInKey + 1, convert };
}

// The last four ids come from the controls table, so each table used with this needs rows with
// them.
TubeEqParameters::TubeEqParameters (const juce::AudioProcessorValueTreeState& s)
    : bypass (Reference (s, bypassRow.id)),
      isIn (Reference (s, isInRow.id)),
      lowBoost (Reference (s, "LowBoost")),
      lowFrequency (Reference (s, "LowFrequency")),
      highBoost (Reference (s, "HighBoost")),
      highBoostFrequency (Reference (s, "HighBoostFrequency"))
{
}

}
