#include "effects/tube-program-eq/Rtv2cParameters.h"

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
    { "LowAtten", "Low Atten", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "LowFrequency", "Low Frequency", Kind::smoothedSteps, {}, 0.0f, "20 Hz|30 Hz|60 Hz|100 Hz" },
    { "HighBoost", "High Boost", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "HighBoostFrequency", "High Boost Frequency", Kind::smoothedSteps, {}, 0.0f, "3 kHz|4 kHz|5 kHz|8 kHz|10 kHz|12 kHz|16 kHz" },
    { "HighAtten", "High Atten", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "HighAttenFrequency", "High Atten Frequency", Kind::smoothedSteps, {}, 0.0f, "5 kHz|10 kHz|20 kHz" },
    { "HighBandwidth", "High Bandwidth", Kind::smoothed, { 0.0f, 10.0f, 0.1f }, 0.0f },
    { "InOut", "In", Kind::toggle, {}, 1.0f },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout Rtv2cParameters::createLayout()
{
    return makeParameterLayout (rows);
}

Rtv2cParameters::Rtv2cParameters (const juce::AudioProcessorValueTreeState& s)
    : bypass (Reference (s, "EQBypass")),
      lowBoost (Reference (s, "LowBoost")),
      lowAtten (Reference (s, "LowAtten")),
      lowFrequency (Reference (s, "LowFrequency")),
      highBoost (Reference (s, "HighBoost")),
      highBoostFrequency (Reference (s, "HighBoostFrequency")),
      highAtten (Reference (s, "HighAtten")),
      highAttenFrequency (Reference (s, "HighAttenFrequency")),
      highBandwidth (Reference (s, "HighBandwidth")),
      isIn (Reference (s, "InOut"))
{
}

double Rtv2cParameters::convertLegacyValue (int key, double storedValue)
{
    switch (key)
    {
        case 3:
            return findStep ({ 25.0, 35.0, 65.0 }, storedValue);
        case 5:
            return findStep ({ 3500.0, 4500.0, 5500.0, 8500.0, 10500.0, 12500.0 }, storedValue);
        case 7:
            return findStep ({ 5500.0, 10500.0 }, storedValue);
        case 9:
            return storedValue == 0.0 ? 1.0 : 0.0;
        default:
            return storedValue;
    }
}

}
