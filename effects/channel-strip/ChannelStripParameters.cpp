#include "effects/channel-strip/ChannelStripParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

constexpr ParameterRow rows[] = {
    { .id = "EQBypass", .name = "EQ Bypass", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "CompBypass", .name = "Comp Bypass", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "HpfToSC", .name = "HPF to Sidechain", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "MidPeakBW", .name = "Mid Peak Bandwidth", .kind = Kind::toggle, .defaultValue = 1.0f, .label = "Sharp|Broad" },
    { .id = "procOrder", .name = "EQ before Comp", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "compRatio", .name = "Ratio", .kind = Kind::smoothedSteps, .range = { 0.0f, 2.0f, 1.0f }, .defaultValue = 0.0f, .label = "3:1|5:1|10:1" },
    { .id = "OutputLevel", .name = "Output Level", .kind = Kind::smoothed, .range = { -20.0f, 20.0f }, .defaultValue = 0.0f },
    { .id = "highpassFilterFreq", .name = "High Pass", .kind = Kind::smoothed, .range = { 20.0f, 300.0f, 0.0f, 0.67f }, .defaultValue = 20.0f },
    { .id = "LowShelfGain", .name = "Low Shelf Gain", .kind = Kind::smoothed, .range = { -15.0f, 15.0f }, .defaultValue = 0.0f },
    { .id = "MidPeakGain", .name = "Mid Peak Gain", .kind = Kind::smoothed, .range = { -15.0f, 15.0f }, .defaultValue = 0.0f },
    { .id = "HighShelfGain", .name = "High Shelf Gain", .kind = Kind::smoothed, .range = { -15.0f, 15.0f }, .defaultValue = 0.0f },
    { .id = "LowShelfFreq", .name = "Low Shelf Freq", .kind = Kind::smoothed, .range = { 35.0f, 300.0f, 0.0f, 0.609586f }, .defaultValue = 120.0f },
    { .id = "MidPeakFreq", .name = "Mid Peak Freq", .kind = Kind::smoothed, .range = { 250.0f, 8000.0f, 0.0f, 0.954831f }, .defaultValue = 4000.0f },
    { .id = "HighShelfFreq", .name = "High Shelf Freq", .kind = Kind::smoothed, .range = { 4000.0f, 16000.0f, 0.0f, 0.63093f }, .defaultValue = 8000.0f },
    { .id = "threshold", .name = "Threshold", .kind = Kind::smoothed, .range = { -50.0f, 0.0f }, .defaultValue = 0.0f },
    { .id = "mix", .name = "Dry Wet Mix", .kind = Kind::smoothed, .range = { 0.0f, 100.0f, 1.0f }, .defaultValue = 100.0f },
    { .id = "drive", .name = "Drive", .kind = Kind::smoothed, .range = { 0.0f, 10.0f }, .defaultValue = 0.1f },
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
