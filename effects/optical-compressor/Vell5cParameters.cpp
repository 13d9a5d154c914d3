/*
 * Lists the optical compressor's parameters with their ranges, defaults and texts, and binds a
 * reference to each. createLayout supplies the layout for the state, and the constructor finds the
 * parameters in that state by id. The ids in the table and in the constructor must therefore stay
 * the same.
 */
#include "effects/optical-compressor/Vell5cParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

juce::String showNumber (float value, int) { return juce::String (value, 2); }
juce::String showFrequency (float value, int) { return juce::String (value, 2) + " Hz"; }
// The stored value is a fraction: 0.5 is shown as "50.00 %".
juce::String showPercent (float value, int) { return juce::String (100.0f * value, 2) + " %"; }

// The counterpart of showPercent. With a percent sign the number is divided by 100, so "50 %"
// gives 0.5; without one it is taken as the fraction itself, so "0.5" gives 0.5 as well. Text that
// doesn't begin with a number gives 0.
float readPercent (const juce::String& text)
{
    return text.getFloatValue() / (text.containsChar ('%') ? 100.0f : 1.0f);
}

// VuShowsGainRedux defaults to 1, which by the code means that the meter shows the output. The id
// stays as it is, since the constructor looks it up.
constexpr ParameterRow rows[] = {
    { .id = "Bypass", .name = "Bypass", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "Gain", .name = "Gain", .kind = Kind::smoothed, .range = { 0.0f, 10.0f }, .defaultValue = 4.0f, .toText = showNumber },
    { .id = "PeakReduction", .name = "Peak Reduction", .kind = Kind::smoothed, .range = { 0.0f, 10.0f }, .defaultValue = 0.0f, .toText = showNumber },
    { .id = "HFContour", .name = "HF Contour", .kind = Kind::smoothed, .defaultValue = 0.33f, .toText = showNumber },
    { .id = "HiPassFreq",
      .name = "High Pass Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 250.0f, 0.1f },
      .defaultValue = 20.0f,
      .toText = showFrequency },
    { .id = "VuShowsGainRedux", .name = "VU Shows Gain Reduction", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "LimiterMode", .name = "Limiter Mode", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "SidechainListen", .name = "Side Chain Listen", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "Mix", .name = "Dry/FX", .kind = Kind::smoothed, .defaultValue = 1.0f, .toText = showPercent, .fromText = readPercent },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout Vell5cParameters::createLayout()
{
    return makeParameterLayout (rows);
}

// Binding by id makes the order of the table irrelevant here. The members are references, so they
// can't be bound again later and are valid as long as the state's parameters exist.
Vell5cParameters::Vell5cParameters (const juce::AudioProcessorValueTreeState& s)
    : bypass (Reference (s, "Bypass")),
      gain (Reference (s, "Gain")),
      peakReduction (Reference (s, "PeakReduction")),
      contour (Reference (s, "HFContour")),
      highPassFrequency (Reference (s, "HiPassFreq")),
      meterShowsOutput (Reference (s, "VuShowsGainRedux")),
      limiterMode (Reference (s, "LimiterMode")),
      sideChainListen (Reference (s, "SidechainListen")),
      mix (Reference (s, "Mix"))
{
}

}
