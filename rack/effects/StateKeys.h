#pragma once

/** The keys of the dictionaries in projects and presets, and of those that an interface gets (docs/rack.md). */
namespace Vantor::Rack::Key
{

// An effect.
inline constexpr auto identifier = "FXIdentifier";
inline constexpr auto parameters = "FXParameterDict";
inline constexpr auto monoCoefficients = "DSPCoreMonoCoefficients";
inline constexpr auto stereoCoefficients = "DSPCoreStereoCoefficients";
inline constexpr auto code = "Code";

// The rack.
inline constexpr auto effects = "FXArray";
inline constexpr auto proxies = "Proxies";
inline constexpr auto configVersion = "configVersion";
inline constexpr auto inputTrim = "inputTrim";
inline constexpr auto outputTrim = "outputTrim";
inline constexpr auto bypass = "Bypass";
inline constexpr auto isStereo = "isStereo";
inline constexpr auto abState = "ABState";
inline constexpr auto selectedTab = "SelectedTab";
inline constexpr auto presetName = "PresetName";
inline constexpr auto presetDirty = "PresetDirty";
inline constexpr auto totalDspLoad = "Total DSP Load";
inline constexpr auto channelIndex = "Channel Index";

}
