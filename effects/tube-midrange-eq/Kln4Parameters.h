#pragma once

#include "kit/parameters/AudioParameterSmoothedFloat.h"

namespace Vantor
{

/** The tube mid-range equaliser's parameters, to be read and set without a search. */
struct Kln4Parameters
{
    static juce::AudioProcessorValueTreeState::ParameterLayout createLayout();

    explicit Kln4Parameters (const juce::AudioProcessorValueTreeState&);

    /** Older states hold frequencies in Hz, and "In" inverted. */
    static double convertLegacyValue (int key, double storedValue);

    juce::AudioParameterBool& bypass; // hosts show it as "Power On"

    AudioParameterSmoothedFloat& lowBoost;
    AudioParameterSmoothedFloat& lowFrequency;
    AudioParameterSmoothedFloat& midCut;
    AudioParameterSmoothedFloat& midCutFrequency;
    AudioParameterSmoothedFloat& highBoost;
    AudioParameterSmoothedFloat& highBoostFrequency;

    juce::AudioParameterBool& isIn;
};

}
