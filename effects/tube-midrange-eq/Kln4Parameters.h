#pragma once

#include "kit/effect/tube-eq/TubeEqParameters.h"

namespace Vantor
{

/** References to the tube mid-range equaliser's parameters, so that no code has to look them up by id. */
struct Kln4Parameters : TubeEqParameters
{
    static const Controls& getControls();

    explicit Kln4Parameters (const juce::AudioProcessorValueTreeState&);

    AudioParameterSmoothedFloat& midCut;
    AudioParameterSmoothedFloat& midCutFrequency;
};

}
