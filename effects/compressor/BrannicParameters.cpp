#include "effects/compressor/BrannicParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

constexpr ParameterRow rows[] = {
    { "Bypass", "Bypass", Kind::toggle, {}, 0.0f },
    { "ParameterID_Threshold", "Threshold", Kind::smoothed, { -50.0f, 0.0f, 0.1f }, 0.0f, "dB" },
    { "ParameterID_Ratio", "Ratio", Kind::smoothed, { 1.0f, 30.0f, 0.1f, 0.22424382f }, 2.0f },
    { "ParameterID_Attack", "Attack", Kind::smoothed, { 0.0f, 200.0f, 0.1f, 0.5f }, 10.0f, "ms" },
    { "ParameterID_Release", "Release", Kind::smoothed, { 0.0f, 5000.0f, 0.1f, 0.19767168f }, 100.0f, "ms" },
    { "ParameterID_MakeupGain", "Makeup", Kind::smoothed, { -30.0f, 30.0f, 0.1f }, 0.0f, "dB" },
    { "ParameterID_AutoGain", "Auto-Gain", Kind::toggle, {}, 1.0f },
    { "ParameterID_Style", "Style", Kind::choice, {}, 0.0f, "Punch|Easy|Leveler" },
    { "ParameterID_Mix", "Mix", Kind::smoothed, { 0.0f, 100.0f, 0.1f }, 100.0f, "%" },
    { "ParameterID_hpfSCFilterFreq", "SideChain HPF Frequency", Kind::smoothed, { 20.0f, 20000.0f, 1.0f }, 100.0f, "Hz" },
    { "ParameterID_hpfSCFilterSlope", "SideChain HPF Slope", Kind::smoothed, { 6.0f, 12.0f, 6.0f }, 6.0f, "dB/Oct" },
    { "ParameterID_hpfSCFilterQ", "SideChain HPF Q", Kind::smoothed, { 0.1f, 10.0f, 0.1f }, 0.7f },
    { "ParameterID_hpfSCFilterOnOff", "SideChain HPF On/Off", Kind::toggle, {}, 0.0f },
    { "ParameterID_SCFilterFreq", "SideChain Filter Frequency", Kind::smoothed, { 20.0f, 20000.0f, 1.0f }, 2000.0f, "Hz" },
    { "ParameterID_SCFilterGain", "SideChain Filter Gain", Kind::smoothed, { -24.0f, 24.0f, 0.1f }, 0.0f, "dB" },
    { "ParameterID_SCFilterQ", "SideChain Filter Q", Kind::smoothed, { 0.1f, 10.0f, 0.1f }, 0.7f },
    { "ParameterID_SCFilterIsPeak", "SideChain Filter is Peak", Kind::toggle, {}, 0.0f },
    { "ParameterID_SCFilterOnOff", "SideChain Filter On/Off", Kind::toggle, {}, 1.0f },
    { "ParameterID_SCListen", "SideChain Listen", Kind::toggle, {}, 0.0f },
    { "ParameterID_Knee", "Knee", Kind::hiddenSmoothed, { 0.001f, 1.0f, 0.01f }, 0.001f },
    { "ParameterID_MaxReleaseSlope", "Maximum Release Slope", Kind::smoothed, { 0.0f, 5.0f }, 5.0f, "dB/22us" },
    { "ParameterID_MaxRlsSlopeEnable", "Release Slope Limit Enable", Kind::hiddenToggle, {}, 0.0f },
    { "ParameterID_ReleaseHold", "Release Hold", Kind::hiddenSmoothed, { 0.0f, 500.0f, 0.1f }, 0.0f, "ms" },
    { "ParameterID_HPFBandIs_priv", "private HPF Band type parameter", Kind::hiddenToggle, {}, 0.0f },
    { "ParameterID_HPFSolo_priv", "private HPF solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "ParameterID_HighShelfSolo_priv", "private hishelf solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "ParameterID_SelectedBand", "private selected band parameter", Kind::hiddenSmoothed, {}, 0.0f },
    { "ParameterID_Solo", "private solo parameter", Kind::hiddenToggle, {}, 0.0f },
    { "ParameterID_Voicing", "private voicing parameter", Kind::hiddenSmoothed, {}, 0.0f },
    { "ParameterID_AnalyzerSpeed", "private analyzer speed parameter", Kind::hiddenSmoothed, { 0.0f, 3.0f }, 1.0f },
    { "ParameterID_AnalyzerType", "private analyzer type parameter", Kind::hiddenSmoothed, { 0.0f, 3.0f }, 3.0f },
};

}

juce::AudioProcessorValueTreeState::ParameterLayout BrannicParameters::createLayout()
{
    return makeParameterLayout (rows);
}

BrannicParameters::BrannicParameters (const juce::AudioProcessorValueTreeState& s)
    : bypass (Reference (s, "Bypass")),
      threshold (Reference (s, "ParameterID_Threshold")),
      ratio (Reference (s, "ParameterID_Ratio")),
      attack (Reference (s, "ParameterID_Attack")),
      release (Reference (s, "ParameterID_Release")),
      knee (Reference (s, "ParameterID_Knee")),
      releaseHold (Reference (s, "ParameterID_ReleaseHold")),
      maximumReleaseSlope (Reference (s, "ParameterID_MaxReleaseSlope")),
      limitsReleaseSlope (Reference (s, "ParameterID_MaxRlsSlopeEnable")),
      style (Reference (s, "ParameterID_Style")),
      makeupGain (Reference (s, "ParameterID_MakeupGain")),
      autoGain (Reference (s, "ParameterID_AutoGain")),
      mix (Reference (s, "ParameterID_Mix")),
      highPassIsOn (Reference (s, "ParameterID_hpfSCFilterOnOff")),
      highPassFrequency (Reference (s, "ParameterID_hpfSCFilterFreq")),
      highPassSlope (Reference (s, "ParameterID_hpfSCFilterSlope")),
      highPassQ (Reference (s, "ParameterID_hpfSCFilterQ")),
      filterIsOn (Reference (s, "ParameterID_SCFilterOnOff")),
      filterIsPeak (Reference (s, "ParameterID_SCFilterIsPeak")),
      filterFrequency (Reference (s, "ParameterID_SCFilterFreq")),
      filterGain (Reference (s, "ParameterID_SCFilterGain")),
      filterQ (Reference (s, "ParameterID_SCFilterQ")),
      sideChainListen (Reference (s, "ParameterID_SCListen")),
      solo (Reference (s, "ParameterID_Solo")),
      selectedBand (Reference (s, "ParameterID_SelectedBand")),
      voicing (Reference (s, "ParameterID_Voicing")),
      analyserType (Reference (s, "ParameterID_AnalyzerType")),
      analyserSpeed (Reference (s, "ParameterID_AnalyzerSpeed"))
{
}

}
