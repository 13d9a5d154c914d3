#include "effects/channel-strip/ChannelStripParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

constexpr ParameterRow rows[] = {
    { "EQBypass", "EQ Bypass", Kind::toggle, {}, 1.0f },
    { "CompBypass", "Comp Bypass", Kind::toggle, {}, 1.0f },
    { "HpfToSC", "HPF to Sidechain", Kind::toggle, {}, 1.0f },
    { "MidPeakBW", "Mid Peak Bandwidth", Kind::toggle, {}, 1.0f, "Sharp|Broad" },
    { "procOrder", "EQ before Comp", Kind::toggle, {}, 1.0f },
    { "compRatio", "Ratio", Kind::smoothedSteps, { 0.0f, 2.0f, 1.0f }, 0.0f, "3:1|5:1|10:1" },
    { "OutputLevel", "Output Level", Kind::smoothed, { -20.0f, 20.0f }, 0.0f },
    { "highpassFilterFreq", "High Pass", Kind::smoothed, { 20.0f, 300.0f, 0.0f, 0.67f }, 20.0f },
    { "LowShelfGain", "Low Shelf Gain", Kind::smoothed, { -15.0f, 15.0f }, 0.0f },
    { "MidPeakGain", "Mid Peak Gain", Kind::smoothed, { -15.0f, 15.0f }, 0.0f },
    { "HighShelfGain", "High Shelf Gain", Kind::smoothed, { -15.0f, 15.0f }, 0.0f },
    { "LowShelfFreq", "Low Shelf Freq", Kind::smoothed, { 35.0f, 300.0f, 0.0f, 0.609586f }, 120.0f },
    { "MidPeakFreq", "Mid Peak Freq", Kind::smoothed, { 250.0f, 8000.0f, 0.0f, 0.954831f }, 4000.0f },
    { "HighShelfFreq", "High Shelf Freq", Kind::smoothed, { 4000.0f, 16000.0f, 0.0f, 0.63093f }, 8000.0f },
    { "threshold", "Threshold", Kind::smoothed, { -50.0f, 0.0f }, 0.0f },
    { "mix", "Dry Wet Mix", Kind::smoothed, { 0.0f, 100.0f, 1.0f }, 100.0f },
    { "drive", "Drive", Kind::smoothed, { 0.0f, 10.0f }, 0.1f },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout ChannelStripParameters::createLayout()
{
    return makeParameterLayout (rows);
}

ChannelStripParameters::ChannelStripParameters (const juce::AudioProcessorValueTreeState& s)
    : equaliserIsOn (Reference (s, "EQBypass")),
      compressorIsOn (Reference (s, "CompBypass")),
      highPassIsInPath (Reference (s, "HpfToSC")),
      midIsBroad (Reference (s, "MidPeakBW")),
      equaliserComesFirst (Reference (s, "procOrder")),
      ratio (Reference (s, "compRatio")),
      outputLevel (Reference (s, "OutputLevel")),
      highPassFrequency (Reference (s, "highpassFilterFreq")),
      lowShelfGain (Reference (s, "LowShelfGain")),
      midGain (Reference (s, "MidPeakGain")),
      highShelfGain (Reference (s, "HighShelfGain")),
      lowShelfFrequency (Reference (s, "LowShelfFreq")),
      midFrequency (Reference (s, "MidPeakFreq")),
      highShelfFrequency (Reference (s, "HighShelfFreq")),
      threshold (Reference (s, "threshold")),
      mix (Reference (s, "mix")),
      drive (Reference (s, "drive"))
{
}

}
