/*
 * Lists the parameters that a new effect slot starts with, one table for each effect type that has
 * them. makeParameters in FxTree.cpp turns a table into a "parameters" node with one child per
 * entry, in the order given here. The lengths are deduced, so an entry can be added without
 * changing a count. Some names occur in several tables, so a name identifies a parameter only
 * together with its effect.
 */
#pragma once

#include "glue/tree/Identifiers.h"

namespace Vantor::FxTree
{

/** What an effect's parameter starts with, from 0 to 1. */
struct ParameterDefault
{
    /* A reference, so that the tables can be constants although the identifiers are constructed at
       run time. These must exist before a table is read. */
    const juce::Identifier& name;
    float value;
};

/* The high-pass and low-pass filters start switched off and the four bands between them on, with
   their gains at 0.5, the middle of the range. */
inline constexpr ParameterDefault defaultsModernEq[] = {
    { Id::Bypass, 0.0f },
    { Id::HPFFrequency, 0.0f },
    { Id::HPFSlope, 1.0f },
    { Id::HPFOnOff, 0.0f },
    { Id::HPFQ, 0.061324f },
    { Id::LowShelfPeakFrequency, 0.002753f },
    { Id::LowShelfPeakGain, 0.5f },
    { Id::LowShelfPeakisPeak, 0.0f },
    { Id::LowShelfPeakOnOff, 1.0f },
    { Id::LowShelfPeakQFactor, 0.061313f },
    { Id::PeakNotch1Frequency, 0.011512f },
    { Id::PeakNotch1Gain, 0.5f },
    { Id::PeakNotch1isNotch, 0.0f },
    { Id::PeakNotch1OnOff, 1.0f },
    { Id::PeakNotch1QFactor, 0.020202f },
    { Id::PeakNotch2Frequency, 0.036537f },
    { Id::PeakNotch2Gain, 0.5f },
    { Id::PeakNotch2isNotch, 0.0f },
    { Id::PeakNotch2OnOff, 1.0f },
    { Id::PeakNotch2QFactor, 0.020202f },
    { Id::HighShelfPeakFrequency, 0.374374f },
    { Id::HighShelfPeakGain, 0.5f },
    { Id::HighShelfPeakisPeak, 0.0f },
    { Id::HighShelfPeakOnOff, 1.0f },
    { Id::HighShelfPeakQFactor, 0.061313f },
    { Id::LPFFrequency, 1.0f },
    { Id::LPFSlope, 1.0f },
    { Id::LPFOnOff, 0.0f },
    { Id::LPFQ, 0.061324f },
    { Id::privateselectedbandparameter, 0.0f },
    { Id::privatesoloparameter, 0.0f },
    { Id::privatevoicingparameter, 0.0f },
};

/* Unlike the modern effects, this one has no Bypass: its switches are PowerOn, which starts at 0,
   and In, which starts at 1. */
inline constexpr ParameterDefault defaultsTubeProgram[] = {
    { Id::LowBoost, 0.0f },
    { Id::LowFrequency, 0.0f },
    { Id::LowAtten, 0.0f },
    { Id::HighBandwidth, 0.0f },
    { Id::HighBoost, 0.0f },
    { Id::HighBoostFrequency, 0.0f },
    { Id::HighAtten, 0.0f },
    { Id::HighAttenFrequency, 0.0f },
    { Id::PowerOn, 0.0f },
    { Id::In, 1.0f },
};

/* The values are positions within each parameter's range, not the units a user reads: a Ratio of
   0.469966 is a point just below the middle. */
inline constexpr ParameterDefault defaultsModernCompressor[] = {
    { Id::Bypass, 0.0f },
    { Id::Threshold, 1.0f },
    { Id::Ratio, 0.469966f },
    { Id::Attack, 0.223607f },
    { Id::Release, 0.461489f },
    { Id::Makeup, 0.5f },
    { Id::AutoGain, 1.0f },
    { Id::Style, 0.166667f },
    { Id::Mix, 1.0f },
    { Id::SideChainHPFFrequency, 0.004004f },
    { Id::SideChainHPFSlope, 0.0f },
    { Id::SideChainHPFQ, 0.060606f },
    { Id::SideChainHPFOnOff, 0.0f },
    { Id::SideChainFilterFrequency, 0.099099f },
    { Id::SideChainFilterGain, 0.5f },
    { Id::SideChainFilterQ, 0.060606f },
    { Id::SideChainFilterisPeak, 0.0f },
    { Id::SideChainFilterOnOff, 1.0f },
    { Id::SideChainListen, 0.0f },
    { Id::Knee, 0.0f },
    { Id::MaximumReleaseSlope, 1.0f },
    { Id::ReleaseSlopeLimitEnable, 0.0f },
    { Id::ReleaseHold, 0.0f },
    { Id::privateselectedbandparameter, 0.0f },
    { Id::privatesoloparameter, 0.0f },
};

inline constexpr ParameterDefault defaultsOptical[] = {
    { Id::Bypass, 0.0f },
    { Id::Gain, 0.4f },
    { Id::PeakReduction, 0.0f },
    { Id::HFContour, 0.33f },
    { Id::HighPassFrequency, 0.0f },
    { Id::VUShowsGainReduction, 1.0f },
    { Id::LimiterMode, 0.0f },
    { Id::SideChainListen, 0.0f },
    { Id::DryFX, 1.0f },
};

inline constexpr ParameterDefault defaultsMidRangeEq[] = {
    { Id::PowerOn, 0.0f },
    { Id::LowBoost, 0.0f },
    { Id::LowFrequency, 0.0f },
    { Id::MidCut, 0.0f },
    { Id::MidCutFrequency, 0.0f },
    { Id::HighBoost, 0.0f },
    { Id::HighBoostFrequency, 0.0f },
    { Id::In, 1.0f },
};

/* EQBypass and CompBypass take the place of a single Bypass, and both start at 1. */
inline constexpr ParameterDefault defaultsChannelStrip[] = {
    { Id::EQBypass, 1.0f },
    { Id::CompBypass, 1.0f },
    { Id::HPFtoSidechain, 1.0f },
    { Id::MidPeakBandwidth, 1.0f },
    { Id::EQbeforeComp, 1.0f },
    { Id::Ratio, 0.0f },
    { Id::OutputLevel, 0.5f },
    { Id::HighPass, 0.0f },
    { Id::LowShelfGain, 0.5f },
    { Id::MidPeakGain, 0.5f },
    { Id::HighShelfGain, 0.5f },
    { Id::LowShelfFreq, 0.5f },
    { Id::MidPeakFreq, 0.5f },
    { Id::HighShelfFreq, 0.5f },
    { Id::Threshold, 1.0f },
    { Id::DryWetMix, 1.0f },
    { Id::Drive, 0.01f },
};

}
