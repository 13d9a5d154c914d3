#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** References to the optical compressor's parameters, so that no code has to look them up by id. */
struct Vell5cParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit Vell5cParameters (const juce::AudioProcessorValueTreeState&);

    juce::AudioParameterBool& bypass;
    AudioParameterSmoothedFloat& gain;
    AudioParameterSmoothedFloat& peakReduction;
    AudioParameterSmoothedFloat& contour;
    AudioParameterSmoothedFloat& highPassFrequency;
    juce::AudioParameterBool& meterShowsOutput; // the parameter's name says the opposite
    juce::AudioParameterBool& limiterMode;
    juce::AudioParameterBool& sideChainListen;
    AudioParameterSmoothedFloat& mix;
};

}
