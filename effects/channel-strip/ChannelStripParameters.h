#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** The channel strip's parameters, to be read and set without a search. */
struct ChannelStripParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit ChannelStripParameters (const juce::AudioProcessorValueTreeState&);

    // On means in circuit, whatever their names say.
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
