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
juce::String showPercent (float value, int) { return juce::String (100.0f * value, 2) + " %"; }

float readPercent (const juce::String& text)
{
    return text.getFloatValue() / (text.containsChar ('%') ? 100.0f : 1.0f);
}

constexpr ParameterRow rows[] = {
    { "Bypass", "Bypass", Kind::toggle, {}, 0.0f },
    { "Gain", "Gain", Kind::smoothed, { 0.0f, 10.0f }, 4.0f, "", showNumber },
    { "PeakReduction", "Peak Reduction", Kind::smoothed, { 0.0f, 10.0f }, 0.0f, "", showNumber },
    { "HFContour", "HF Contour", Kind::smoothed, {}, 0.33f, "", showNumber },
    { "HiPassFreq", "High Pass Frequency", Kind::smoothed, { 20.0f, 250.0f, 0.1f }, 20.0f, "", showFrequency },
    { "VuShowsGainRedux", "VU Shows Gain Reduction", Kind::toggle, {}, 1.0f },
    { "LimiterMode", "Limiter Mode", Kind::toggle, {}, 0.0f },
    { "SidechainListen", "Side Chain Listen", Kind::toggle, {}, 0.0f },
    { "Mix", "Dry/FX", Kind::smoothed, {}, 1.0f, "", showPercent, readPercent },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout Vell5cParameters::createLayout()
{
    return makeParameterLayout (rows);
}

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
