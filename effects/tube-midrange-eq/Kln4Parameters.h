#pragma once

#include "kit/effect/TubeEqParameters.h"

namespace Vantor
{

/** The tube mid-range equaliser's parameters, to be read and set without a search. */
struct Kln4Parameters : TubeEqParameters
{
    static const Controls& getControls();

    explicit Kln4Parameters (const juce::AudioProcessorValueTreeState&);

    AudioParameterSmoothedFloat& midCut;
    AudioParameterSmoothedFloat& midCutFrequency;
};

}
