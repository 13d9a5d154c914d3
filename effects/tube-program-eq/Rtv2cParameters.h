#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** The tube program equaliser's parameters, to be read and set without a search. */
struct Rtv2cParameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit Rtv2cParameters (const juce::AudioProcessorValueTreeState&);

    /** Older states hold frequencies in Hz, and "In" inverted. */
    static double convertLegacyValue (int key, double storedValue);

    juce::AudioParameterBool& bypass; // hosts show it as "Power On"

    AudioParameterSmoothedFloat& lowBoost;
    AudioParameterSmoothedFloat& lowAtten;
    AudioParameterSmoothedFloat& lowFrequency;
    AudioParameterSmoothedFloat& highBoost;
    AudioParameterSmoothedFloat& highBoostFrequency;
    AudioParameterSmoothedFloat& highAtten;
    AudioParameterSmoothedFloat& highAttenFrequency;
    AudioParameterSmoothedFloat& highBandwidth;

    juce::AudioParameterBool& isIn;
};

}
