/*
 * Defines the compressor's parameters in one table and binds a named reference to those the code
 * uses. The table becomes the layout from which the parameter state is built; after that the
 * constructor finds the parameters in that state by id. The ids therefore stand twice, as text
 * that the compiler can't compare, and have to match exactly. A new parameter that code is to use
 * needs a row, a member in the struct and an initialiser.
 */
#include "effects/compressor/BrannicParameters.h"

#include "kit/parameters/ParameterTable.h"

namespace Vantor
{

namespace
{

using Kind = ParameterKind;
using Reference = ParameterReference;

// A range holds minimum, maximum, step and skew, as in JUCE's NormalisableRange. A skew below 1
// gives low values more of the travel: the middle of the attack is 0.5 squared times 200, or 50
// ms, and that of the release about 150 ms. The slope's step of 6 leaves only 6 and 12. The
// style's label lists its choices, and their order is that of styleSettings, which is indexed by
// the choice. Saved states find their values by id, so a changed id loses them.
constexpr ParameterRow rows[] = {
    { .id = "Bypass", .name = "Bypass", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "ParameterID_Threshold", .name = "Threshold", .kind = Kind::smoothed, .range = { -50.0f, 0.0f, 0.1f }, .defaultValue = 0.0f, .label = "dB" },
    { .id = "ParameterID_Ratio", .name = "Ratio", .kind = Kind::smoothed, .range = { 1.0f, 30.0f, 0.1f, 0.22424382f }, .defaultValue = 2.0f },
    { .id = "ParameterID_Attack", .name = "Attack", .kind = Kind::smoothed, .range = { 0.0f, 200.0f, 0.1f, 0.5f }, .defaultValue = 10.0f, .label = "ms" },
    { .id = "ParameterID_Release",
      .name = "Release",
      .kind = Kind::smoothed,
      .range = { 0.0f, 5000.0f, 0.1f, 0.19767168f },
      .defaultValue = 100.0f,
      .label = "ms" },
    { .id = "ParameterID_MakeupGain", .name = "Makeup", .kind = Kind::smoothed, .range = { -30.0f, 30.0f, 0.1f }, .defaultValue = 0.0f, .label = "dB" },
    { .id = "ParameterID_AutoGain", .name = "Auto-Gain", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "ParameterID_Style", .name = "Style", .kind = Kind::choice, .defaultValue = 0.0f, .label = "Punch|Easy|Leveler" },
    { .id = "ParameterID_Mix", .name = "Mix", .kind = Kind::smoothed, .range = { 0.0f, 100.0f, 0.1f }, .defaultValue = 100.0f, .label = "%" },
    { .id = "ParameterID_hpfSCFilterFreq",
      .name = "SideChain HPF Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f, 1.0f },
      .defaultValue = 100.0f,
      .label = "Hz" },
    { .id = "ParameterID_hpfSCFilterSlope",
      .name = "SideChain HPF Slope",
      .kind = Kind::smoothed,
      .range = { 6.0f, 12.0f, 6.0f },
      .defaultValue = 6.0f,
      .label = "dB/Oct" },
    { .id = "ParameterID_hpfSCFilterQ", .name = "SideChain HPF Q", .kind = Kind::smoothed, .range = { 0.1f, 10.0f, 0.1f }, .defaultValue = 0.7f },
    { .id = "ParameterID_hpfSCFilterOnOff", .name = "SideChain HPF On/Off", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "ParameterID_SCFilterFreq",
      .name = "SideChain Filter Frequency",
      .kind = Kind::smoothed,
      .range = { 20.0f, 20000.0f, 1.0f },
      .defaultValue = 2000.0f,
      .label = "Hz" },
    { .id = "ParameterID_SCFilterGain",
      .name = "SideChain Filter Gain",
      .kind = Kind::smoothed,
      .range = { -24.0f, 24.0f, 0.1f },
      .defaultValue = 0.0f,
      .label = "dB" },
    { .id = "ParameterID_SCFilterQ", .name = "SideChain Filter Q", .kind = Kind::smoothed, .range = { 0.1f, 10.0f, 0.1f }, .defaultValue = 0.7f },
    { .id = "ParameterID_SCFilterIsPeak", .name = "SideChain Filter is Peak", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "ParameterID_SCFilterOnOff", .name = "SideChain Filter On/Off", .kind = Kind::toggle, .defaultValue = 1.0f },
    { .id = "ParameterID_SCListen", .name = "SideChain Listen", .kind = Kind::toggle, .defaultValue = 0.0f },
    { .id = "ParameterID_Knee", .name = "Knee", .kind = Kind::hiddenSmoothed, .range = { 0.001f, 1.0f, 0.01f }, .defaultValue = 0.001f },
    { .id = "ParameterID_MaxReleaseSlope",
      .name = "Maximum Release Slope",
      .kind = Kind::smoothed,
      .range = { 0.0f, 5.0f },
      .defaultValue = 5.0f,
      .label = "dB/22us" },
    { .id = "ParameterID_MaxRlsSlopeEnable", .name = "Release Slope Limit Enable", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "ParameterID_ReleaseHold",
      .name = "Release Hold",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 500.0f, 0.1f },
      .defaultValue = 0.0f,
      .label = "ms" },
    { .id = "ParameterID_HPFBandIs_priv", .name = "private HPF Band type parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "ParameterID_HPFSolo_priv", .name = "private HPF solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "ParameterID_HighShelfSolo_priv", .name = "private hishelf solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "ParameterID_SelectedBand", .name = "private selected band parameter", .kind = Kind::hiddenSmoothed, .defaultValue = 0.0f },
    { .id = "ParameterID_Solo", .name = "private solo parameter", .kind = Kind::hiddenToggle, .defaultValue = 0.0f },
    { .id = "ParameterID_Voicing", .name = "private voicing parameter", .kind = Kind::hiddenSmoothed, .defaultValue = 0.0f },
    { .id = "ParameterID_AnalyzerSpeed",
      .name = "private analyzer speed parameter",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 3.0f },
      .defaultValue = 1.0f },
    { .id = "ParameterID_AnalyzerType",
      .name = "private analyzer type parameter",
      .kind = Kind::hiddenSmoothed,
      .range = { 0.0f, 3.0f },
      .defaultValue = 3.0f },
};

}

// Static because the processor passes the layout to its base class before its own
// BrannicParameters member exists. The parameter state has to be made from this layout first, or
// the constructor below would have nothing to refer to. The row's kind also has to suit the
// member's type: toggles are bound as AudioParameterBool, the choice as AudioParameterChoice, and
// the smoothed kinds as AudioParameterSmoothedFloat, whether hidden or not.
juce::AudioProcessorValueTreeState::ParameterLayout BrannicParameters::createLayout()
{
    return makeParameterLayout (rows);
}

// The references are bound once and can't be moved to another state, so this object must not be
// used after the state has gone. The state is const here, yet the parameters can be set through
// the references. Three rows have no member: ParameterID_HPFBandIs_priv, ParameterID_HPFSolo_priv
// and ParameterID_HighShelfSolo_priv. They are still part of the layout.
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
