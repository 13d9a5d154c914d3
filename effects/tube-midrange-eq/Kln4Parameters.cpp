#include "effects/tube-midrange-eq/Kln4Parameters.h"

#include "kit/parameters/ParameterTable.h"
#include "kit/state/LegacyParameters.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

constexpr ParameterRow rows[] = {
    { "EQBypass", "Power On", Kind::toggle, {}, 0.0f, "Bypass Disabled|Bypass Enabled" },
    { "LowBoost", "Low Boost", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "LowFrequency", "Low Frequency", Kind::smoothedSteps, {}, 0.0f, "200 Hz|300 Hz|500 Hz|700 Hz|1000 Hz" },
    { "MidCut", "Mid Cut", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "MidCutFrequency", "Mid Cut Frequency", Kind::smoothedSteps, {}, 0.0f, "200 Hz|300 Hz|500 Hz|700 Hz|1 kHz|1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz|7 kHz" },
    { "HighBoost", "High Boost", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "HighBoostFrequency", "High Boost Frequency", Kind::smoothedSteps, {}, 0.0f, "1.5 kHz|2 kHz|3 kHz|4 kHz|5 kHz" },
    { "InOut", "In", Kind::toggle, {}, 1.0f },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout Kln4Parameters::createLayout()
{
    return makeParameterLayout (rows);
}

Kln4Parameters::Kln4Parameters (const juce::AudioProcessorValueTreeState& s)
    : bypass (Reference (s, "EQBypass")),
      lowBoost (Reference (s, "LowBoost")),
      lowFrequency (Reference (s, "LowFrequency")),
      midCut (Reference (s, "MidCut")),
      midCutFrequency (Reference (s, "MidCutFrequency")),
      highBoost (Reference (s, "HighBoost")),
      highBoostFrequency (Reference (s, "HighBoostFrequency")),
      isIn (Reference (s, "InOut"))
{
}

double Kln4Parameters::convertLegacyValue (int key, double storedValue)
{
    switch (key)
    {
        case 2:
            return findStep ({ 250.0, 350.0, 550.0, 750.0 }, storedValue);
        case 4:
            return findStep ({ 250.0, 350.0, 550.0, 750.0, 1250.0, 1550.0, 2500.0, 3500.0, 4500.0, 5500.0 }, storedValue);
        case 6:
            return findStep ({ 1750.0, 2500.0, 3500.0, 4500.0 }, storedValue);
        case 7:
            return storedValue == 0.0 ? 1.0 : 0.0;
        default:
            return storedValue;
    }
}

}
