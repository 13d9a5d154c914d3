#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** References to the channel strip's parameters, so that no code has to look them up by id. */
struct ChannelStripParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit ChannelStripParameters (const juce::AudioProcessorValueTreeState&);

    // The first three are true while their section is in the signal path, although the parameters' names say the opposite.
    juce::AudioParameterBool& equaliserIsOn;
    juce::AudioParameterBool& compressorIsOn;

    juce::AudioParameterBool& highPassIsInPath;
    juce::AudioParameterBool& midIsBroad;
    juce::AudioParameterBool& equaliserComesFirst;

    AudioParameterSmoothedFloat& ratio; // 0 to 2
    AudioParameterSmoothedFloat& outputLevel;
    AudioParameterSmoothedFloat& highPassFrequency;
    AudioParameterSmoothedFloat& lowShelfGain;
    AudioParameterSmoothedFloat& midGain;
    AudioParameterSmoothedFloat& highShelfGain;
    AudioParameterSmoothedFloat& lowShelfFrequency;
    AudioParameterSmoothedFloat& midFrequency;
    AudioParameterSmoothedFloat& highShelfFrequency;
    AudioParameterSmoothedFloat& threshold;
    AudioParameterSmoothedFloat& mix;
    AudioParameterSmoothedFloat& drive;
};

}
