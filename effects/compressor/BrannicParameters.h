#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** References to the compressor's parameters, so that no code has to look them up by id. */
struct BrannicParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit BrannicParameters (const juce::AudioProcessorValueTreeState&);

    juce::AudioParameterBool& bypass;

    AudioParameterSmoothedFloat& threshold;
    AudioParameterSmoothedFloat& ratio;
    AudioParameterSmoothedFloat& attack;
    AudioParameterSmoothedFloat& release;
    AudioParameterSmoothedFloat& knee;
    AudioParameterSmoothedFloat& releaseHold;
    AudioParameterSmoothedFloat& maximumReleaseSlope;
    juce::AudioParameterBool& limitsReleaseSlope;
    juce::AudioParameterChoice& style;

    AudioParameterSmoothedFloat& makeupGain;
    juce::AudioParameterBool& autoGain;
    AudioParameterSmoothedFloat& mix;

    // The side-chain's filters: band 0 is the high-pass, band 1 the peak or high shelf.
    juce::AudioParameterBool& highPassIsOn;
    AudioParameterSmoothedFloat& highPassFrequency;
    AudioParameterSmoothedFloat& highPassSlope;
    AudioParameterSmoothedFloat& highPassQ;
    juce::AudioParameterBool& filterIsOn;
    juce::AudioParameterBool& filterIsPeak;
    AudioParameterSmoothedFloat& filterFrequency;
    AudioParameterSmoothedFloat& filterGain;
    AudioParameterSmoothedFloat& filterQ;
    juce::AudioParameterBool& sideChainListen;

    // These parameters store the settings of the side-chain view.
    juce::AudioParameterBool& solo;
    AudioParameterSmoothedFloat& selectedBand;
    AudioParameterSmoothedFloat& voicing; // 1: a peak's Q moves with its gain
    AudioParameterSmoothedFloat& analyserType;
    AudioParameterSmoothedFloat& analyserSpeed;
};

}
