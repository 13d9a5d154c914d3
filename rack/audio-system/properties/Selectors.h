#pragma once

#include <cstdint>

/** The selectors of an interface's properties. Each property belongs to a channel unless a comment says otherwise. */
namespace Vantor::Rack::Selector
{

/** Packs four characters into a number, with the first in the highest byte. */
constexpr std::int32_t pack (const char (&code)[5]) noexcept
{
    return code[0] << 24 | code[1] << 16 | code[2] << 8 | code[3];
}

inline constexpr auto rackConfiguration = pack ("DSP0");
inline constexpr auto partialRackState = pack ("DSP1");
inline constexpr auto spareDictionary = pack ("DSP2");
inline constexpr auto rackBypass = pack ("DSP3");
inline constexpr auto channelFlag = pack ("DSP4");
inline constexpr auto deviceFlag = pack ("DSP5"); // of the interface
inline constexpr auto effectUpdate = pack ("DSP6");
inline constexpr auto dspProgramStore = pack ("DSP7"); // of the interface
inline constexpr auto channelName = pack ("lchn");

inline constexpr auto mixerFaderLevel = pack ("mxfd");
inline constexpr auto mixerPan = pack ("mxpn");
inline constexpr auto mixerMute = pack ("mxmt");
inline constexpr auto mixerSolo = pack ("mxso");
inline constexpr auto mixerVisible = pack ("mxvs");
inline constexpr auto masterMixInput = pack ("mxms");
inline constexpr auto stereoPairLink = pack ("pair");

inline constexpr auto inputGain = pack ("ingn");
inline constexpr auto inputGainRange = pack ("ingr");
inline constexpr auto inputSelection = pack ("insl");
inline constexpr auto phantomPower = pack ("in48");
inline constexpr auto softLimit = pack ("inlm");
inline constexpr auto polarityInvert = pack ("inpo");
inline constexpr auto highPassFilter = pack ("inhp");
inline constexpr auto gSwitch = pack ("swtG");
inline constexpr auto inSwitch = pack ("swIN");
inline constexpr auto analogKind = pack ("kind");

inline constexpr auto effectsAvailable = pack ("fxav");
inline constexpr auto effectsLock = pack ("fxlk"); // of the interface

}
