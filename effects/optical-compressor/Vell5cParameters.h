#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** The optical compressor's parameters, to be read and set without a search. */
struct Vell5cParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit Vell5cParameters (const juce::AudioProcessorValueTreeState&);

    juce::AudioParameterBool& bypass;
    AudioParameterSmoothedFloat& gain;
    AudioParameterSmoothedFloat& peakReduction;
    AudioParameterSmoothedFloat& contour;
    AudioParameterSmoothedFloat& highPassFrequency;
    juce::AudioParameterBool& meterShowsOutput; // its name says the opposite
    juce::AudioParameterBool& limiterMode;
    juce::AudioParameterBool& sideChainListen;
    AudioParameterSmoothedFloat& mix;
};

}
